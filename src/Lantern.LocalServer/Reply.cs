namespace Lantern.LocalServer;

/// <summary>How a request ended, with what it gives back. After a refusal that is the number of the reason.</summary>
readonly record struct Reply(int Status, object? Content = null);
