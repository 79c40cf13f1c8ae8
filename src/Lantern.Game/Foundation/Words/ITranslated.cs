namespace Lantern.Game.Foundation.Words;

/// <summary>A component that writes its texts again when the player chooses another language.</summary>
public interface ITranslated
{
    void Translate();
}

/// <summary>A component whose texts may also depend on the hero's level or soul level. They are written again when one of these rises.</summary>
public interface ILevelDependentText : ITranslated;
