namespace Lantern.Game.Role;

/// <summary>What artifacts give, in words.</summary>
static class ArtifactTexts
{
    /// <summary>The gains of one level, in the colour of its rarity.</summary>
    public static string Gains(ArtifactStateInfo row, int level)
    {
        var gains = row.artifactValues[level - 1].states.Select(static state => ItemUtil.GetInstance().GetStateString(state.key, state.value.Value));
        return ItemUtil.GetInstance().GetRarityColorString(row.GetRarity(level), Join(gains, row.hunterPointPerLevel.Value * level));
    }

    public static string Name(ArtifactStateInfo row, int level) => ItemUtil.GetInstance().GetRarityColorString(row.GetRarity(level), row.GetName());

    /// <summary>The title that a role wears; empty without one.</summary>
    public static string TitleOf(LocalRoleState role) =>
        ScriptObjectManager.GetInstance().GetArtifactTemplate(role.title.Artifact.Value)?.artifactInfos.Find(row =>
            row.rowIndex.Value == role.title.Row.Value) is { } row
            ? Name(row, Math.Max(1, role.title.Level.Value)) : "";

    public static string Share(int level, int total) => $"{(float)level / Math.Max(1, total):P2}({level}/{total})";

    /// <summary>Of all rows that are complete up to some level; each counts with that level alone.</summary>
    public static string Total(IReadOnlyCollection<ArtifactItem> done) => Join(
        done.SelectMany(static row => row.Value.states).GroupBy(static state => state.key, static state => state.value.Value).OrderBy(static sum => sum.Key)
            .Select(static sum => ItemUtil.GetInstance().GetStateString(sum.Key, sum.Sum())),
        done.Sum(static row => row.Row.hunterPointPerLevel.Value * row.Level));

    /// <summary>Of all artifacts, as the server has added them up.</summary>
    public static string Total(EncryptionRoleArtifactData gains) => Join(
        gains.encryptionRoleArtifactValues.Where(static gain => Enum.IsDefined((StateType)gain.stateType))
            .Select(static gain => ItemUtil.GetInstance().GetStateString((StateType)gain.stateType, gain.stateValue)),
        gains.hunterValue);

    /// <summary>No line breaks between a name and its value.</summary>
    static string Join(IEnumerable<string> gains, int hunterValue) => string.Join("   ",
        (hunterValue > 0 ? gains.Append($"{Word("狩猎值")}{Colon}+{hunterValue}") : gains).Select(static gain => gain.Replace(' ', '\u00A0')));
}
