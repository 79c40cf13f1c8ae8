namespace Lantern.Protocol;

/// <summary>
/// A kind of message: its code, and by its form what goes along. The catalogue <see cref="Messages"/> holds them all, so that
/// sending the wrong payload, or reading one as something else, doesn't compile.
/// </summary>
public abstract class MessageKind(int code)
{
    public int Code => code;

    public override string ToString() => $"{code}";
}

/// <summary>Says everything by its code, in both directions.</summary>
public sealed class Message(int code) : MessageKind(code), IRequest, INews;

/// <summary>The client asks by the code alone, the server says a <typeparamref name="T"/>.</summary>
public class Message<T>(int code) : MessageKind(code), IRequest, INews<T>;

/// <summary>The client asks with a <typeparamref name="TRequest"/>, the server says a <typeparamref name="T"/>.</summary>
public class Message<TRequest, T>(int code) : MessageKind(code), IRequest<TRequest>, INews<T>;

/// <summary>The client only wants to know a <typeparamref name="T"/>.</summary>
public sealed class Question<T>(int code) : Message<T>(code), IQuestion;

/// <summary>The client only wants to know a <typeparamref name="T"/>, and says which.</summary>
public sealed class Question<TRequest, T>(int code) : Message<TRequest, T>(code), IQuestion;

/// <summary>The client asks with a <typeparamref name="T"/>; the server answers by other messages, or by the code alone.</summary>
public sealed class Request<T>(int code) : MessageKind(code), IRequest<T>, INews;

/// <summary>What the client may send without a payload.</summary>
public interface IRequest
{
    int Code { get; }
}

/// <summary>What the client may send with such a payload.</summary>
public interface IRequest<T>
{
    int Code { get; }
}

/// <summary>What the server may say without a payload.</summary>
public interface INews
{
    int Code { get; }
}

/// <summary>What the server may say with such a payload.</summary>
public interface INews<T>
{
    int Code { get; }
}

/// <summary>Changes nothing, however often it is asked.</summary>
public interface IQuestion;
