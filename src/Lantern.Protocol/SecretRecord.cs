namespace Lantern.Protocol;

/// <summary>Base of records with passwords or similar secrets. Their text form is only the name of the type, so that no secret gets into a log.</summary>
public abstract record SecretRecord
{
    public sealed override string ToString() => GetType().Name;
}
