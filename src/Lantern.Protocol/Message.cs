namespace Lantern.Protocol;

/// <summary>
/// A kind of message. Its type determines the payload in each direction. The catalogue <see cref="Messages"/> contains all kinds, so that
/// sending or reading the wrong payload doesn't compile.
/// </summary>
public abstract class MessageKind(int code)
{
    public int Code => code;

    public override string ToString() => $"{code}";
}

/// <summary>A message without a payload in either direction.</summary>
public sealed class Message(int code) : MessageKind(code), IRequest, IServerMessage;

/// <summary>The server sends a <typeparamref name="T"/>. If the client sends this message, it has no payload.</summary>
public class Message<T>(int code) : MessageKind(code), IRequest, IServerMessage<T>;

/// <summary>The client sends a <typeparamref name="TRequest"/>, the server sends a <typeparamref name="T"/>.</summary>
public class Message<TRequest, T>(int code) : MessageKind(code), IRequest<TRequest>, IServerMessage<T>;

/// <summary>The client requests a <typeparamref name="T"/>. The request changes nothing on the server.</summary>
public sealed class Question<T>(int code) : Message<T>(code), IQuestion;

/// <summary>The client sends a <typeparamref name="TRequest"/> to request a <typeparamref name="T"/>. The request changes nothing on the server.</summary>
public sealed class Question<TRequest, T>(int code) : Message<TRequest, T>(code), IQuestion;

/// <summary>The client sends a <typeparamref name="T"/>. The server answers with other messages or with the code alone.</summary>
public sealed class Request<T>(int code) : MessageKind(code), IRequest<T>, IServerMessage;

/// <summary>A message that the client can send without a payload.</summary>
public interface IRequest
{
    int Code { get; }
}

/// <summary>A message that the client can send with a payload of type <typeparamref name="T"/>.</summary>
public interface IRequest<T>
{
    int Code { get; }
}

/// <summary>A message that the server can send without a payload.</summary>
public interface IServerMessage
{
    int Code { get; }
}

/// <summary>A message that the server can send with a payload of type <typeparamref name="T"/>.</summary>
public interface IServerMessage<T>
{
    int Code { get; }
}

/// <summary>A request that changes nothing on the server, so it can safely be repeated.</summary>
public interface IQuestion;
