using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Lantern.Game.World;

/// <summary>
/// The shape of a world map. Land is created around the places and roads of the game data. Coordinates are in units of the world map.
/// Methods that run for thousands of points when the map is first opened are fully optimised from their first call.
/// </summary>
sealed class Terrain
{
    const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;

    /// <summary>Canvas units, in which the user interface is measured, per unit of the world map.</summary>
    public const float Scale = 140;

    /// <summary>The distance between two points of the grid.</summary>
    public const float GridStep = 0.3f;

    /// <summary>The width of the sea around the outermost places.</summary>
    public const float SeaWidth = 5;

    /// <summary>
    /// About how far the land reaches from a road, in units of the world map; how irregular the coast is; and the height of the sea above its floor.
    /// </summary>
    const float LandWidth = 1.35f, CoastVariation = 0.3f, SeaLevel = 0.4f;

    static readonly ConcurrentDictionary<MapType, Terrain> terrains = [];

    readonly (Vector2 Position, Color Tone)[] tones;
    readonly (Vector2 From, Vector2 To)[] roads;
    readonly float[] heights;
    readonly Color[] colors;

    Terrain(MapType type)
    {
        MapNodeTemplate[] places = [.. ScriptObjectManager.GetInstance().GetMapNodeTemplates().Where(place => place.mapType == type)];
        Places = places;
        Min = places.Select(static place => place.mapNodePosition).Aggregate(Vector2.Min) - new Vector2(SeaWidth);
        Max = places.Select(static place => place.mapNodePosition).Aggregate(Vector2.Max) + new Vector2(SeaWidth);
        tones = [.. places.Select(static place => (place.mapNodePosition, ToneOf(place)))];
        roads = [.. places.Select(static place => (place.mapNodePosition, (place.rodeNode.parent ?? place).mapNodePosition))];
        Columns = (int)((Max.X - Min.X) / GridStep) + 1;
        Rows = (int)((Max.Y - Min.Y) / GridStep) + 1;
        heights = new float[Columns * Rows];
        colors = new Color[heights.Length];
        for (var i = 0; i < heights.Length; i++)
        {
            var point = PointAt(i % Columns, i / Columns);
            heights[i] = MeasureHeight(point);
            colors[i] = ToneAt(point);
        }
    }

    /// <summary>Returns the terrain of a map. It never changes, so it is created only once.</summary>
    public static Terrain Of(MapType type) => terrains.GetOrAdd(type, static type => new Terrain(type));

    public IReadOnlyList<MapNodeTemplate> Places { get; }
    public Vector2 Min { get; }
    public Vector2 Max { get; }

    /// <summary>Number of grid points in a row.</summary>
    public int Columns { get; }

    public int Rows { get; }

    public Vector2 PointAt(int column, int row) => Min + new Vector2(column, row) * GridStep;

    /// <summary>Returns the height of a grid point. Above 0 is land.</summary>
    public float HeightAt(int column, int row) => heights[row * Columns + column];

    public Color ColorAt(int column, int row) => colors[row * Columns + column];

    /// <summary>Returns the height of any point. Above 0 is land.</summary>
    [MethodImpl(Fast)]
    public float MeasureHeight(Vector2 point)
    {
        var height = 0f;
        foreach (var (from, to) in roads)
            if (SquaredDistanceToRoad(point, from, to) / (LandWidth * LandWidth) is < 6 and var squaredDistance)
                height += MathF.Exp(-squaredDistance);
        if (height == 0)
            return -SeaLevel;
        var variation = CoastVariation * Math.Min(1, height * 3);
        return height - SeaLevel + variation * Noise(point, 1.1f) + 0.5f * variation * Noise(point + new Vector2(7, 3), 2.7f);
    }

    [MethodImpl(Fast)]
    public float DistanceToRoad(Vector2 point)
    {
        var minSquaredDistance = float.MaxValue;
        foreach (var (from, to) in roads)
            minSquaredDistance = Math.Min(minSquaredDistance, SquaredDistanceToRoad(point, from, to));
        return MathF.Sqrt(minSquaredDistance);
    }

    /// <summary>Returns the colour of the land at a point. The colours of neighbouring places blend into each other.</summary>
    [MethodImpl(Fast)]
    public Color ToneAt(Vector2 point)
    {
        var (sum, totalWeight) = (Vector3.Zero, 0f);
        foreach (var (position, tone) in tones)
        {
            var closeness = 1 / (0.3f + Vector2.DistanceSquared(point, position));
            var weight = closeness * closeness * closeness;
            sum += new Vector3(tone.R, tone.G, tone.B) * weight;
            totalWeight += weight;
        }
        sum *= (1 + 0.16f * Noise(point, 1.9f)) / totalWeight;
        return new Color(sum.X, sum.Y, sum.Z);
    }

    [MethodImpl(Fast)]
    public MapNodeTemplate NearestPlaceTo(Vector2 point)
    {
        var nearestIndex = 0;
        for (var i = 1; i < tones.Length; i++)
            if (Vector2.DistanceSquared(tones[i].Position, point) < Vector2.DistanceSquared(tones[nearestIndex].Position, point))
                nearestIndex = i;
        return Places[nearestIndex];
    }

    /// <summary>Returns a value between -1 and 1 that varies smoothly over the map, without a visible pattern.</summary>
    [MethodImpl(Fast)]
    public static float Noise(Vector2 point, float frequency)
    {
        var (x, y) = (point.X * frequency, point.Y * frequency);
        return 0.5f * MathF.Sin(x + 1.7f * MathF.Sin(y * 0.8f + 0.6f)) + 0.5f * MathF.Sin(y * 1.1f + 1.4f * MathF.Sin(x * 0.7f + 2.1f));
    }

    /// <summary>Returns the colour of a place: the colour of its area, mixed with some of the ground colour of its stage.</summary>
    static Color ToneOf(MapNodeTemplate place)
    {
        var area = ScriptObjectManager.GetInstance().dataTemplate.landTemplates.FirstOrDefault(land => land.mapAreaType == place.mapAreaType);
        return Color.Lerp(area?.color ?? place.mapModuleTemplate.sky, place.mapModuleTemplate.ground, 0.22f);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float SquaredDistanceToRoad(Vector2 point, Vector2 from, Vector2 to)
    {
        var offset = to - from;
        var squaredLength = offset.LengthSquared();
        var share = squaredLength > 0 ? Math.Clamp(Vector2.Dot(point - from, offset) / squaredLength, 0, 1) : 0;
        return Vector2.DistanceSquared(point, from + offset * share);
    }
}
