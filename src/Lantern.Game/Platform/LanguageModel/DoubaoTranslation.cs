/*
 * Maps the JSON answer to a translation request to objects for System.Text.Json. The text is
 * reached through Output, then Content, then Text, and each of these steps can be null. Unlike in
 * DoubaoChat, missing strings, lists and nested objects stay null, while missing numbers become 0
 * and a missing Store becomes false.
 */
using System.Text.Json.Serialization;

namespace Lantern.Game.Platform.LanguageModel;

/// <summary>The answer of a language model to a request for a translation.</summary>
public sealed class DoubaoTranslation
{
    [JsonPropertyName("created_at")] public long CreatedAt { get; set; }
    [JsonPropertyName("id")] public string? Id { get; set; }
    [JsonPropertyName("model")] public string? Model { get; set; }
    [JsonPropertyName("object")] public string? Object { get; set; }
    /// <summary>
    /// A list of items, each with its own Type and Content, so check Type before reading an item's
    /// text.
    /// </summary>
    [JsonPropertyName("output")] public List<OutputItem>? Output { get; set; }
    [JsonPropertyName("status")] public string? Status { get; set; }
    [JsonPropertyName("usage")] public UsageInfo? Usage { get; set; }
    [JsonPropertyName("caching")] public CachingConfig? Caching { get; set; }
    [JsonPropertyName("store")] public bool Store { get; set; }
}

public sealed class OutputItem
{
    [JsonPropertyName("type")] public string? Type { get; set; }
    [JsonPropertyName("role")] public string? Role { get; set; }
    /// <summary>
    /// Null if the item has no such field, which differs from an empty list.
    /// </summary>
    [JsonPropertyName("content")] public List<ContentDetail>? Content { get; set; }
    [JsonPropertyName("status")] public string? Status { get; set; }
    [JsonPropertyName("id")] public string? Id { get; set; }
}

public sealed class ContentDetail
{
    [JsonPropertyName("type")] public string? Type { get; set; }
    [JsonPropertyName("text")] public string? Text { get; set; }
}

public sealed class UsageInfo
{
    [JsonPropertyName("input_tokens")] public int InputTokens { get; set; }
    [JsonPropertyName("output_tokens")] public int OutputTokens { get; set; }
    [JsonPropertyName("total_tokens")] public int TotalTokens { get; set; }
    /// <summary>
    /// Null if the details are missing, whereas the counts above are then 0, so check it before
    /// reading CachedTokens.
    /// </summary>
    [JsonPropertyName("input_tokens_details")] public InputTokensDetails? InputTokensDetails { get; set; }
    [JsonPropertyName("output_tokens_details")] public OutputTokensDetails? OutputTokensDetails { get; set; }
}

public sealed class InputTokensDetails
{
    [JsonPropertyName("cached_tokens")] public int CachedTokens { get; set; }
}

public sealed class OutputTokensDetails
{
    [JsonPropertyName("reasoning_tokens")] public int ReasoningTokens { get; set; }
}

public sealed class CachingConfig
{
    [JsonPropertyName("type")] public string? Type { get; set; }
}
