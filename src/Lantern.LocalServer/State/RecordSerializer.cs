using System.Collections.Concurrent;
using System.Text.Json;

namespace Lantern.LocalServer.State;

/// <summary>Serialises the records of one type: protocol messages in their wire format, other classes as JSON.</summary>
static class RecordSerializer<T> where T : class, new()
{
    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    static readonly byte[] initialData = JsonSerializer.SerializeToUtf8Bytes(new T(), json);

    public static readonly string Kind = Kinds.Register(typeof(T));

    public static T Read(byte[] stored)
    {
        var record = new T();
        try
        {
            if (record is not IMessage message)
                return stored.Length == 0 ? record : JsonSerializer.Deserialize<T>(stored, json)!;
            message.MergeFrom(stored);
            return record;
        }
        catch (Exception error) when (error is JsonException or InvalidProtocolBufferException)
        {
            // The original exception would count as a bad request, but the stored data is at fault.
            throw new InvalidDataException($"What is stored of {Kind} can't be read.", error);
        }
    }

    /// <summary>Returns an empty array for a record with only initial values, so that reading a record doesn't store it.</summary>
    public static byte[] Write(T record)
    {
        if (record is IMessage message)
            return message.ToByteArray();
        var bytes = JsonSerializer.SerializeToUtf8Bytes(record, json);
        return bytes.AsSpan().SequenceEqual(initialData) ? [] : bytes;
    }
}

/// <summary>The names under which records are stored: class names without namespaces, so that a class may move to another feature.</summary>
static class Kinds
{
    static readonly ConcurrentDictionary<string, Type> types = [];

    /// <summary>Throws if another type has the same name, because the two would overwrite each other's records.</summary>
    public static string Register(Type type) =>
        types.GetOrAdd(type.Name, type) == type
            ? type.Name
            : throw new InvalidOperationException($"{type} needs another name: {types[type.Name]} is stored under this one.");
}
