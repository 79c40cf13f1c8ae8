namespace Lantern.Protocol;

/// <summary>Holds what is as good as a password, so it shows nothing of it to any log.</summary>
public abstract record SecretRecord
{
    public sealed override string ToString() => GetType().Name;
}
