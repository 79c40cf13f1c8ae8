/*
 * Sends requests of the kinds declared in Messages, except role deletion, to a running server in
 * twelve rounds and one session. PayloadOf creates the empty payload that a kind declares, and
 * Fill and Value fill it recursively, drawing from one shared generator. Answers aren't examined:
 * errors that the server reports land in the list of the base class, which fails the test on
 * disposal. Only the final checks look at the data.
 */
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Lantern.Tests.LocalServer;

/// <summary>Sends requests with random values. The server must answer or refuse each of them without an error, and its data must stay consistent.</summary>
public sealed class RandomRequestTests : ServerTest
{
    const int Rounds = 12;

    /// <summary>
    /// The fixed seed repeats the same draws in the next run. A new message kind or field shifts
    /// the values of the requests after it.
    /// </summary>
    readonly Random random = new(1);

    [Fact]
    public async Task Requests_with_random_values_cause_no_server_errors()
    {
        using var player = await Play();
        var role = await player.Fetch(Messages.WholeRole);
        var items = role.InventorySuppliesData.ItemData.Concat(role.RoleEquipmentData.EquipmentValue.Select(worn => worn.EquipmentData));
        // Random numbers would hardly ever hit an existing role or item, so requests would stop at
        // the first lookup without these IDs.
        long[] knownIds = [player.RoleId, role.StateData.MapIndex, role.StateData.JobId, .. items.SelectMany(item => new[] { item.Id, item.ItemIndex })];
        // Deleting the role would leave later requests and the final checks without one.
        for (var round = 0; round < Rounds; round++)
            foreach (var message in typeof(Messages).GetFields(BindingFlags.Public | BindingFlags.Static)
                .Select(field => field.GetValue(null)).OfType<MessageKind>())
                if (message != Messages.RoleDeletion)
                    await player.Request(message, PayloadOf(message) is { } payload ? Fill(payload, knownIds, 0) : null);
        player.RunOnServer(session => Assert.True(session.Owned(Money.Gems) <= 300));
        Assert.Equal(player.RoleId, (await player.Fetch(Messages.JoinGame)).TeamData.LeaderId);
    }

    /// <summary>
    /// Returns null for a kind that doesn't implement IRequest&lt;&gt;; it is then sent without a
    /// payload.
    /// </summary>
    static IMessage? PayloadOf(MessageKind message) => message.GetType().GetInterfaces()
        .FirstOrDefault(type => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(IRequest<>)) is { } request
        ? (IMessage)Activator.CreateInstance(request.GetGenericArguments()[0])!
        : null;

    /// <summary>
    /// Repeated fields get 0 to 3 elements, one in four single fields stays unset, and maps stay
    /// empty.
    /// </summary>
    IMessage Fill(IMessage message, long[] knownIds, int depth)
    {
        foreach (var field in message.Descriptor.Fields.InDeclarationOrder())
            if (field.IsRepeated && !field.IsMap)
                for (var i = random.Next(4); i > 0; i--)
                    ((System.Collections.IList)field.Accessor.GetValue(message)).Add(Value(field, knownIds, depth));
            else if (!field.IsRepeated && random.Next(4) > 0 && Value(field, knownIds, depth) is { } value)
                field.Accessor.SetValue(message, value);
        return message;
    }

    /// <summary>
    /// Messages nested below depth 3 stay empty, which ends the recursion for types that contain
    /// themselves. A field type without a case throws and fails the test.
    /// </summary>
    object Value(FieldDescriptor field, long[] knownIds, int depth)
    {
        // Narrower types wrap around: long.MaxValue becomes -1 as an Int32.
        long[] numbers = [0, 1, 2, -1, 7, 1000, int.MaxValue, int.MinValue, long.MaxValue, .. knownIds];
        var number = numbers[random.Next(numbers.Length)];
        return field.FieldType switch
        {
            FieldType.Int32 => unchecked((int)number),
            FieldType.Int64 => number,
            FieldType.Bool => number > 1,
            FieldType.Float => (float)number,
            FieldType.Double => (double)number,
            FieldType.String => new string('灯', random.Next(20)),
            FieldType.Bytes => ByteString.CopyFrom((byte)number),
            FieldType.Message when depth < 3 => Fill((IMessage)Activator.CreateInstance(field.MessageType.ClrType)!, knownIds, depth + 1),
            FieldType.Message => Activator.CreateInstance(field.MessageType.ClrType)!,
            _ => throw new NotSupportedException($"{field.FieldType}"),
        };
    }
}
