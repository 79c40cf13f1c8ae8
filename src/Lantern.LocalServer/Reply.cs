namespace Lantern.LocalServer;

/// <summary>The result of a request: an HTTP status and the content of the answer. After a refusal the content is the reason's number or null.</summary>
readonly record struct Reply(int Status, object? Content = null);
