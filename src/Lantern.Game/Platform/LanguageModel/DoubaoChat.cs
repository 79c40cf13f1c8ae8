/*
 * Maps the JSON answer of a chat to objects for System.Text.Json. The text is reached through
 * Choices, then Message, then Content, while Usage holds the token counts. Strings, lists and
 * nested objects start out empty rather than null, so a field missing from the JSON can be read
 * without a null check.
 */
using System.Text.Json.Serialization;

namespace Lantern.Game.Platform.LanguageModel;

/// <summary>The answer of a language model in a chat.</summary>
public sealed class DoubaoChat
{
    /// <summary>
    /// Stays an empty list if the field is missing, so check the count before taking the first
    /// choice.
    /// </summary>
    [JsonPropertyName("choices")] public List<Choice> Choices { get; set; } = [];
    [JsonPropertyName("created")] public long Created { get; set; }
    [JsonPropertyName("id")] public string Id { get; set; } = "";
    [JsonPropertyName("model")] public string Model { get; set; } = "";
    [JsonPropertyName("service_tier")] public string ServiceTier { get; set; } = "";
    [JsonPropertyName("object")] public string ObjectType { get; set; } = "";
    /// <summary>
    /// A missing field leaves an object with zero counts, so zero can also mean that nothing was
    /// reported.
    /// </summary>
    [JsonPropertyName("usage")] public Usage Usage { get; set; } = new();
}

public sealed class Choice
{
    [JsonPropertyName("finish_reason")] public string FinishReason { get; set; } = "";
    [JsonPropertyName("index")] public int Index { get; set; }
    /// <summary>
    /// Declared as object, so System.Text.Json by default stores a JsonElement here, or null.
    /// </summary>
    [JsonPropertyName("logprobs")] public object? Logprobs { get; set; }
    [JsonPropertyName("message")] public Message Message { get; set; } = new();
}

public sealed class Message
{
    [JsonPropertyName("content")] public string Content { get; set; } = "";
    [JsonPropertyName("reasoning_content")] public string ReasoningContent { get; set; } = "";
    [JsonPropertyName("role")] public string Role { get; set; } = "";
}

public sealed class Usage
{
    [JsonPropertyName("completion_tokens")] public int CompletionTokens { get; set; }
    [JsonPropertyName("prompt_tokens")] public int PromptTokens { get; set; }
    [JsonPropertyName("total_tokens")] public int TotalTokens { get; set; }
    [JsonPropertyName("prompt_tokens_details")] public PromptTokensDetails PromptTokensDetails { get; set; } = new();
    [JsonPropertyName("completion_tokens_details")] public CompletionTokensDetails CompletionTokensDetails { get; set; } = new();
}

public sealed class PromptTokensDetails
{
    [JsonPropertyName("cached_tokens")] public int CachedTokens { get; set; }
}

public sealed class CompletionTokensDetails
{
    [JsonPropertyName("reasoning_tokens")] public int ReasoningTokens { get; set; }
}
