/*
 * Keeps each role's artifact rows in a Shelf and derives its artifact bonuses and title from them.
 * A hand-in, from the bag or from storage, ends in the same HandIn overload, which moves items
 * from stacks into the row's Things and, once each requirement of the next level is met, calls
 * CompleteLevel. That raises the level, empties Things and has UpdateBonuses rebuild
 * RoleArtifactData from the Shelf. Row.Level counts complete levels, so it is also the zero-based
 * index of the level being worked on. Code that changes a level must call UpdateBonuses
 * afterwards, as GiveLevels and CompleteLevel do.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// Artifacts, which consist of rows with several levels. Each level requires items, which the player can hand in little by little. A complete
/// level makes the hero stronger and can be worn as a title.
/// </summary>
static class Artifacts
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.FinishedArtifactRows, (session, artifact) => FinishedRows(session, artifact.Value));
        routes.On(Messages.OpenArtifactRows, (session, artifact) => RowsInProgress(session, artifact.Value));
        routes.On(Messages.ArtifactProgress, Progress);
        // The hand-in handlers return nothing. They send the changed rows themselves, through the
        // same messages that answer the two row queries above.
        routes.On(Messages.ArtifactHandIn, HandIn);
        routes.On(Messages.ArtifactHandInFromStorage, HandInFromStorage);
        routes.On(Messages.RoleTitle, SetTitle);
    }

    /// <summary>Gives a computer player this number of complete levels, the easy ones first. The hardest of them becomes its title.</summary>
    public static void GiveLevels(Session person, int levels)
    {
        person.Get<Shelf>().Rows.Clear();
        // Sorting by level first spreads the levels over all rows before any row gets its next
        // one. With three rows and five levels, each row gets level 1, then the two of lowest
        // rarity get level 2.
        var steps = person.Data.artifactTemplates
            .SelectMany(static artifact =>
                artifact.artifactInfos.SelectMany(row =>
                    row.artifactValues.Select((_, level) =>
                        (Artifact: artifact.index.Value, Row: row.rowIndex.Value, Level: level + 1, Rarity: row.defaultRarity))))
            .OrderBy(static step => step.Level).ThenBy(static step => step.Rarity).Take(levels);
        // Steps of one row come in ascending order, so each assignment overwrites a lower level,
        // and the title left at the end is that of the last step. With no steps, the title stays
        // as it was.
        foreach (var step in steps)
        {
            RowOf(person, step.Artifact, step.Row).Level = step.Level;
            var state = person.Role.StateData;
            (state.ArtifactIndex, state.ArtifactRowIndex, state.ArtifactRowLevel) = (step.Artifact, step.Row, step.Level);
        }
        UpdateBonuses(person);
    }

    static ArtifactRowInfo FinishedRows(Session session, int artifact) => new()
    {
        ArtifactIndex = artifact,
        ArtifactRowValues = { RowsOf(session, artifact).Where(static row => row.Level > 0)
            .Select(static row => new ArtifactRowValue { RowIndex = row.Index, CurrentLevel = row.Level }) },
    };

    /// <summary>
    /// Lists rows with items handed in for an unfinished level and reports that level, one above
    /// the complete ones. A row with two complete levels and some items appears here with 3 and in
    /// FinishedRows with 2.
    /// </summary>
    static ArtifactRowInfo RowsInProgress(Session session, int artifact) => new()
    {
        ArtifactIndex = artifact,
        ArtifactRowValues =
        {
            RowsOf(session, artifact).Where(static row => row.Things.Count > 0).Select(static row => new ArtifactRowValue
            {
                RowIndex = row.Index,
                CurrentLevel = row.Level + 1,
                ArtifactRowItemValues = { row.Things.Select(static thing =>
                    new ArtifactRowItemValue { Index = thing.Index, ItemType = thing.Type, Value = thing.Number }) },
            }),
        },
    };

    /// <summary>
    /// Progress is the sum of complete levels over an artifact's rows: rows at levels 3, 1 and 0
    /// give 4.
    /// </summary>
    static ArtifactProgressInfo Progress(Session session) => new()
    {
        ArtifactProgressValues =
        {
            session.Get<Shelf>().Rows.GroupBy(static row => row.Artifact, static row => row.Level)
                .Select(static levels => new ArtifactProgressValue { ArtifactIndex = levels.Key, Progress = levels.Sum() }),
        },
    };

    /// <summary>Hands in items from one stack, at most as many as are missing.</summary>
    static void HandIn(Session session, ArtifactSubmitMaterial request)
    {
        var type = (ItemType)request.ItemType;
        var item = session.GetItem(request.ItemId, type);
        // The requirement is later looked up by the requested index, but the items are taken from
        // this stack, so both must be the same kind.
        if (item.ItemIndex != request.ItemIndex)
            throw new Refusal(400);
        if (item.IsLocked)
            throw new Refusal("道具已锁定");
        // An unsuitable piece yields an empty list, so nothing is taken and the shared overload
        // refuses the request.
        HandIn(session, request, required => IsGoodEnough(session, item, required) ? [Stack.Of(session.Bag(type), item)] : []);
    }

    /// <summary>Returns whether a piece of equipment is unbroken and has the required forge level. Always true for other items.</summary>
    static bool IsGoodEnough(Session session, ItemData item, int forgeLevel) => item.ItemType != (int)ItemType.Equipment
        || (!item.IsBroken && session.Data.equipmentTemplates[item.ItemIndex] is { } template
            && ItemUtil.GetInstance().IsForgedTo(template, item.ItemExtraValue, item.ForgeExp, forgeLevel));

    static void HandInFromStorage(Session session, ArtifactSubmitMaterial request)
    {
        var item = session.Data.FindItem(request.ItemIndex, request.ItemType) ?? throw new Refusal(404);
        // ToList reads all stacks before the first one is reduced, so taking items can't disturb
        // the enumeration.
        HandIn(session, request, _ => session.BoxStacks(item).ToList());
    }

    /// <param name="stacksFor">Returns the stacks to take from. Its argument is the required number or, for equipment, the required forge level.</param>
    static void HandIn(Session session, ArtifactSubmitMaterial request, Func<int, List<Stack>> stacksFor)
    {
        // Must come before RowOf, which creates missing rows: an artifact or row without a
        // template is refused here and never gets onto the shelf.
        var template = Template(session, request.ArtifactIndex, request.ArtifactRowIndex);
        var row = RowOf(session, request.ArtifactIndex, request.ArtifactRowIndex);
        // With two complete levels, index 2 is the third level. Past the last level there is no
        // element, and the row counts as full.
        var needs = template.artifactValues.ElementAtOrDefault(row.Level)?.requireItems ?? throw new Refusal("已满级");
        var need = needs.Find(need => need.key.index.Value == request.ItemIndex && (int)need.key.itemType == request.ItemType) ?? throw new Refusal(400);
        var thing = row.Things.Find(thing => thing.Index == request.ItemIndex && thing.Type == request.ItemType);
        if (thing is null)
            row.Things.Add(thing = new Thing { Index = request.ItemIndex, Type = request.ItemType });
        var before = thing.Number;
        foreach (var stack in stacksFor(need.value.Value))
            AddFrom(thing, stack, need.value.Value);
        // The number is unchanged if there was no usable stack, or if this requirement had already
        // been met.
        if (thing.Number == before)
            throw new Refusal("材料不足");
        // A requirement for which nothing was handed in has no Thing and so keeps the level open.
        // Completion comes before the message below, so that the finished row is no longer listed
        // as in progress.
        if (needs.TrueForAll(need => row.Things.Exists(thing => IsFor(thing, need.key) && thing.Number >= need.value.Value)))
            CompleteLevel(session, row);
        session.Send(Messages.OpenArtifactRows, RowsInProgress(session, request.ArtifactIndex));
    }

    /// <summary>Hands in items from a stack. Of equipment, one piece is enough: the requirement is its forge level, not a number.</summary>
    static void AddFrom(Thing thing, Stack stack, int required)
    {
        if (thing.Number >= required)
            return;
        var isEquipment = thing.Type == (int)ItemType.Equipment;
        // If 10 are required and 7 are there, a stack of 5 loses 3 and the number becomes 10.
        // Later stacks are then left alone by the check above.
        var number = isEquipment ? 1 : Math.Min(stack.Number, required - thing.Number);
        stack.Remove(number);
        // For equipment, storing the required forge level makes the same "number >= required" test
        // succeed after one piece.
        thing.Number = isEquipment ? required : thing.Number + number;
    }

    static void CompleteLevel(Session session, Row row)
    {
        row.Level++;
        row.Things.Clear();
        var state = session.Role.StateData;
        // The worn title holds a copy of the level, which has to follow when its row rises.
        if ((state.ArtifactIndex, state.ArtifactRowIndex) == (row.Artifact, row.Index))
            state.ArtifactRowLevel = row.Level;
        UpdateBonuses(session);
        session.Send(Messages.FinishedArtifactRows, FinishedRows(session, row.Artifact));
    }

    /// <summary>
    /// Recalculates everything from the complete levels instead of adding to the old values, so
    /// repeated calls don't count a level twice.
    /// </summary>
    static void UpdateBonuses(Session session)
    {
        var (gains, sum) = (session.Get<RoleArtifactData>(), new SortedDictionary<StateType, int>());
        (gains.CurrentTotalLevel, gains.HunterValue) = (0, 0);
        foreach (var done in session.Get<Shelf>().Rows.Where(static done => done.Level > 0))
        {
            var template = Template(session, done.Artifact, done.Index);
            gains.CurrentTotalLevel += done.Level;
            // Hunter value grows with each level: level 3 at 10 points per level gives 30. The
            // states below come from the reached level's entry alone, not from the lower ones too.
            gains.HunterValue += done.Level * template.hunterPointPerLevel.Value;
            // Level 1 is at index 0. The minimum keeps a stored level above the template's last
            // one within the list.
            foreach (var state in template.artifactValues[Math.Min(done.Level, template.artifactValues.Count) - 1].states)
                sum[state.key] = sum.GetValueOrDefault(state.key) + state.value.Value;
        }
        gains.RoleArtifactValues.Clear();
        gains.RoleArtifactValues.Add(sum.Select(static gain => new RoleArtifactValue { StateType = (int)gain.Key, StateValue = gain.Value }));
    }

    static void SetTitle(Session session, Int32Array2Data request)
    {
        // The request must hold exactly an artifact and a row, and that row needs a complete
        // level. The title's level is taken from the shelf, not from the request.
        if (request.Values is not [var artifact, var row]
            || RowsOf(session, artifact).FirstOrDefault(done => done.Index == row && done.Level > 0) is not { } title)
            throw new Refusal(400);
        var state = session.Role.StateData;
        (state.ArtifactIndex, state.ArtifactRowIndex, state.ArtifactRowLevel) = (artifact, row, title.Level);
    }

    static ArtifactStateInfo Template(Session session, int artifact, int row) =>
        session.Data.artifactTemplates[artifact]?.artifactInfos.Find(info => info.rowIndex.Value == row) ?? throw new Refusal(404);

    static IEnumerable<Row> RowsOf(Session session, int artifact) => session.Get<Shelf>().Rows.Where(row => row.Artifact == artifact);

    /// <summary>
    /// Adds the row at level 0 if it's missing, so it suits only callers that are about to change
    /// it. Queries use RowsOf, which adds nothing.
    /// </summary>
    static Row RowOf(Session session, int artifact, int index)
    {
        var row = RowsOf(session, artifact).FirstOrDefault(row => row.Index == index);
        if (row is null)
            session.Get<Shelf>().Rows.Add(row = new Row { Artifact = artifact, Index = index });
        return row;
    }

    static bool IsFor(Thing thing, ItemTemplate item) => thing.Index == item.index.Value && thing.Type == (int)item.itemType;

    /// <summary>The artifact rows that a role has started.</summary>
    sealed class Shelf
    {
        public List<Row> Rows = [];
    }

    sealed class Row
    {
        /// <summary>
        /// Together these identify a row; RowOf keeps the pair unique on a shelf.
        /// </summary>
        public int Artifact, Index;

        /// <summary>Number of complete levels.</summary>
        public int Level;

        /// <summary>The items handed in for the next level.</summary>
        public List<Thing> Things = [];
    }

    /// <summary>Items of one kind that were handed in. For equipment, the number is the required forge level.</summary>
    sealed class Thing
    {
        public int Index, Type, Number;
    }
}
