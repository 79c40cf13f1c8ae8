namespace Lantern.Game.Foundation.Words;

/// <summary>A component that updates its texts when the player chooses another language.</summary>
public interface ITranslated
{
    void Translate();
}

/// <summary>A component whose texts may also depend on the hero's level or soul level. They are also updated when one of these rises.</summary>
public interface ILevelDependentText : ITranslated;
