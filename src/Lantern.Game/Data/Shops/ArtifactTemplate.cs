using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class ArtifactTemplate : IndexTemplate
{
    [Short("row")] public List<ArtifactStateInfo> artifactInfos = [];
}
