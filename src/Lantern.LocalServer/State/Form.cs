using System.Collections.Concurrent;
using System.Text.Json;

namespace Lantern.LocalServer.State;

/// <summary>How records of a kind lie in the store: messages of the protocol as they travel, plain classes as JSON.</summary>
static class Form<T> where T : class, new()
{
    static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    static readonly byte[] untouched = JsonSerializer.SerializeToUtf8Bytes(new T(), json);

    public static readonly string Kind = Kinds.Take(typeof(T));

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
            // No client's fault.
            throw new InvalidDataException($"What is stored of {Kind} can't be read.", error);
        }
    }

    /// <summary>Nothing for a record that is as it was made, so that looking at one doesn't store it.</summary>
    public static byte[] Write(T record)
    {
        if (record is IMessage message)
            return message.ToByteArray();
        var bytes = JsonSerializer.SerializeToUtf8Bytes(record, json);
        return bytes.AsSpan().SequenceEqual(untouched) ? [] : bytes;
    }
}

/// <summary>Records lie in the store by the name of their class alone, so that it may move from one feature to another.</summary>
static class Kinds
{
    static readonly ConcurrentDictionary<string, Type> taken = [];

    /// <summary>Two of one name would read and overwrite each other's records.</summary>
    public static string Take(Type type) =>
        taken.GetOrAdd(type.Name, type) == type
            ? type.Name
            : throw new InvalidOperationException($"{type} needs another name: {taken[type.Name]} is stored under this one.");
}
