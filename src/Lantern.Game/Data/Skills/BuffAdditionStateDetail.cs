using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

/// <summary>A stat that follows another stat of the holder or of the buff's creator.</summary>
public sealed class BuffAdditionStateDetail
{
    [Short("whose")] public OriginStateType originStateType;
    [Short("stat")] public StateType stateType;
    [Short("scale")] public GrowIntValue scaleValue;
    [Short("maxWhose")] public OriginStateType maxOriginStateType;
    [Short("maxStat")] public StateType maxStateType;
    [Short("maxScale")] public GrowIntValue maxScaleValue;
    [Short("minWhose")] public OriginStateType minOriginStateType;
    [Short("minStat")] public StateType minStateType;
    [Short("minScale")] public GrowIntValue minScaleValue;
}
