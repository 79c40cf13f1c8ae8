/*
 * Turns the indented lines of an entry into field values by reflection, guided by the RecordPlan
 * of each type. Read starts at an asset; ReadLines takes one field per line, and ReadRecord takes
 * several fields from a single line, then returns to ReadLines for the lines below it. Lists,
 * records and simple values thus nest through mutual recursion. All assets must exist in names and
 * entries before the first Read, because references are resolved at once, even to assets that are
 * still empty. A FormatException ends only the current line.
 */
using System.Collections;

namespace Lantern.Rules.Data.Loading;

/// <summary>Fills records from the lines of their entries. Mistakes are added to the problems, and reading continues.</summary>
sealed class RecordReader(AssetNames names, Dictionary<DataAsset, Entry> entries, Problems problems)
{
    /// <summary>
    /// Names the asset being read in messages. With "like", a message shows this name but the file
    /// and line of the other entry.
    /// </summary>
    string entryName = "";

    public void Read(DataAsset asset)
    {
        entryName = asset.name;
        var entry = entries[asset];
        ReadLines(asset, entry);
        ReportMissing(asset, entry);
    }

    /// <summary>Reads each line below the entry as one field: its keyword, then its value. A "like" line reads the fields of another entry.</summary>
    void ReadLines(object record, Entry entry)
    {
        // The set belongs to this call, so the first line of a list field replaces what "like" or
        // a default put there, and further lines append. If "like" brings a and b, the own lines c
        // and d give c, d. A "like" below them would replace them in turn.
        var plan = RecordPlan.Of(record.GetType());
        var readFields = new HashSet<FieldPlan>();
        foreach (var line in entry.Children)
        {
            try
            {
                // Reads the other entry's lines again instead of copying its asset, so it does not
                // matter which of the two is read first.
                if (line.Key == "like" && record is DataAsset)
                    ReadLines(record, entries[names.Get(record.GetType(), line.Value)]);
                else if (plan.Find(line.Key) is { } field)
                    ReadLine(record, field, line, isFirstOfField: readFields.Add(field));
                else
                    throw new FormatException("there is no such field");
            }
            catch (FormatException mistake)
            {
                problems.Add(line.File, line.Line, $"{entryName}, {line.Key}: {mistake.Message}");
            }
        }
    }

    /// <summary>
    /// The order of the cases matters: lists come first, and strings take the whole text, including
    /// commas. Simple values go through ReadInlineField for the sake of ranges. A record that
    /// already exists is passed on, so that a further line adds to it instead of starting anew.
    /// </summary>
    void ReadLine(object record, FieldPlan field, Entry line, bool isFirstOfField)
    {
        var text = line.Value;
        if (field.ElementType is { } elementType)
            SetList(record, field, ReadList(elementType, text, line, readsChildren: true), isFirstOfField);
        else if (field.Type == typeof(string))
            field.Set(record, Unescape(text));
        else if (field.Type == typeof(bool))
            field.Set(record, text is "" or "yes" || (text == "no" ? false : throw new FormatException($"'{text}' is neither yes nor no")));
        else if (IsSimple(field.Type))
            ReadInlineField(record, field, new WordReader(text), line);
        else
            field.Set(record, ReadRecord(field.Type, text, line, readsChildren: true, field.Get(record)));
    }

    /// <summary>
    /// Reads list elements separated by commas. If an element can contain commas itself, the whole text is a single element. The lines
    /// below belong to the last element.
    /// </summary>
    List<object> ReadList(Type elementType, string text, Entry line, bool readsChildren)
    {
        // Empty text still gives one segment. A record element can therefore have an empty line
        // and take all its fields from the lines below.
        var segments = KeepsCommas(elementType) ? [text] : text.Split(',', StringSplitOptions.TrimEntries);
        var elements = new List<object>(segments.Length);
        foreach (var segment in segments)
            elements.Add(ReadElement(elementType, segment, line, readsChildren && elements.Count == segments.Length - 1));
        return elements;
    }

    object ReadElement(Type type, string text, Entry line, bool readsChildren)
    {
        // In a list of lists, each line is one inner list: the outer list keeps the commas and the
        // inner one splits at them.
        if (RecordPlan.ElementTypeOf(type) is { } elementType)
            return ToList(type, ReadList(elementType, text, line, readsChildren));
        if (type == typeof(string))
            return Unescape(text);
        if (!IsSimple(type))
            return ReadRecord(type, text, line, readsChildren, null);
        var words = new WordReader(text);
        var value = ReadSimple(type, words);
        return words.IsAtEnd ? value : throw new FormatException($"'{words.ReadRest()}' is too much");
    }

    /// <summary>Reads a record from one line: the values of its first fields in order, then any other field after its keyword.</summary>
    object ReadRecord(Type type, string text, Entry line, bool readsChildren, object? existing)
    {
        var record = existing ?? Activator.CreateInstance(type)!;
        var plan = RecordPlan.Of(type);
        var words = new WordReader(text);
        var nextField = 0;
        while (!words.IsAtEnd)
        {
            // A word that is a keyword is taken as one, even where a value could stand. Keywords
            // do not move the position: with the number fields a, b and c, "1 c 5 2" sets a to 1,
            // c to 5 and b to 2.
            var field = plan.Find(words.Peek());
            if (field is not null)
                words.Next();
            else
                field = plan.Next(ref nextField) ?? throw new FormatException($"'{words.ReadRest()}' is too much");
            ReadInlineField(record, field, words, line);
        }
        if (readsChildren)
            ReadLines(record, line);
        // Must follow the lines below, which may supply required fields. The caller has to store
        // the returned record, since a value type is filled in its box.
        ReportMissing(record, line);
        return record;
    }

    /// <summary>Reads one field from the middle of a line. A list uses the rest of the line.</summary>
    void ReadInlineField(object record, FieldPlan field, WordReader words, Entry line)
    {
        // The lines below are left to the record that contains the list.
        if (field.ElementType is { } elementType)
            SetList(record, field, ReadList(elementType, words.ReadRest(), line, readsChildren: false), replaces: true);
        else if (field.Type == typeof(bool))
            field.Set(record, true);
        else if (field.RangeLengthKeyword is { } lengthKeyword && words.Peek().Split('-') is [{ Length: > 0 } min, var max])
        {
            // "1-3" stores 1 in this field and the difference 2 in the length field. "-5" splits
            // into an empty first part and is therefore read as a plain negative number. A single
            // number leaves the length field alone.
            words.Next();
            field.Set(record, Scalars.Read(field.Type, min));
            var lengthField = RecordPlan.Of(record.GetType()).Find(lengthKeyword)!;
            lengthField.Set(record, Scalars.Read(lengthField.Type, $"{Scalars.ParseInt(max) - Scalars.ParseInt(min)}"));
        }
        else if (IsSimple(field.Type))
            field.Set(record, ReadSimple(field.Type, words));
        else
            throw new FormatException($"'{field.Keyword}' needs a line of its own");
    }

    object ReadSimple(Type type, WordReader words) =>
        words.IsAtEnd ? throw new FormatException("something is missing")
        : IsAsset(type) ? names.Get(type, words.Next())
        : Scalars.Read(type, words);

    void ReportMissing(object record, Entry line)
    {
        // Adds every missing field to the problems instead of throwing. Fields inside a flat
        // record that was never created do not count as missing.
        foreach (var field in RecordPlan.Of(record.GetType()).Fields)
            if (field.IsMissing(record))
                problems.Add(line.File, line.Line, $"{entryName} lacks '{field.Keyword}'");
    }

    static void SetList(object record, FieldPlan field, List<object> elements, bool replaces)
    {
        // The old elements go in front to keep the order of the lines. The collection is always
        // built anew, because an array cannot grow.
        if (!replaces)
            elements.InsertRange(0, ((IEnumerable)field.Get(record)!).Cast<object>());
        field.Set(record, ToList(field.Type, elements));
    }

    static IList ToList(Type type, List<object> elements)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, elements.Count);
            for (var i = 0; i < elements.Count; i++)
                array.SetValue(elements[i], i);
            return array;
        }
        // The count goes to the list's constructor as its capacity; the list starts empty.
        var list = (IList)Activator.CreateInstance(type, elements.Count)!;
        foreach (var element in elements)
            list.Add(element);
        return list;
    }

    /// <summary>
    /// Simple types are ruled out before a RecordPlan is requested, since a plan describes only the
    /// fields of records.
    /// </summary>
    static bool KeepsCommas(Type type) =>
        RecordPlan.ElementTypeOf(type) is not null || !IsSimple(type) && RecordPlan.Of(type).KeepsCommas;

    static bool IsSimple(Type type) => Scalars.CanRead(type) || IsAsset(type);

    /// <summary>
    /// Assets count as simple because a field refers to them by name and never contains their
    /// fields.
    /// </summary>
    static bool IsAsset(Type type) => typeof(DataAsset).IsAssignableFrom(type);

    /// <summary>Replaces each written "\n" by a line break.</summary>
    static string Unescape(string text) => text.Replace("\\n", "\n");
}
