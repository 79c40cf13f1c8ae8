namespace Lantern.Gallery.Scenes.World;

/// <summary>All jobs, and the skills that lists show.</summary>
public sealed class Heroes() : Catalogue("技能", data => data.jobTemplates, data => data.skillTemplates.Where(skill => !skill.hideInList));
