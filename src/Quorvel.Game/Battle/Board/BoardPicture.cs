using System.Collections;
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Draws a board's paths, and the cloth below its slots, from tiles. Only the waypoints and slots are authored, so moving one of them changes the picture too.</summary>
public sealed class BoardPicture : Component
{
    /// <summary>World units; also the distance between slots.</summary>
    const float Tile = 1.1f;

    /// <summary>Paths whose ends are closer together than this share one burrow or larder.</summary>
    const float SamePlace = 1.5f;

    const string Layer = "Ground";

    // Below everything on the paths.
    const int PathOrder = -90;
    const int CheckOrder = -79;
    const int PropOrder = -60;

    [Authored(From = Search.Self)] BoardPositions board = null!;
    [Authored] SpriteSheet tiles = null!;

    /// <summary>Prefix of the tiles' names.</summary>
    [Authored] string look = "garden";

    /// <summary>Offsets of the burrow and the larder from the first and last waypoint.</summary>
    [Authored] Vector2 burrowOffset = new(0, 0.25f), larderOffset = new(0, 0.35f);

    /// <summary>Emitted by a larder when a monster gets in.</summary>
    [Authored] ParticleSystem? crumbs;

    /// <summary>From the middle of a burrow; the same for all burrows.</summary>
    static readonly Vector3 eyesOffset = new(0, -0.124f, 0);

    readonly List<Transform> larders = [];
    readonly List<Transform> eyes = [];

    protected override void OnStart()
    {
        foreach (var path in board.Paths)
        {
            // A path that joins the previous one shares its tiles.
            if (!path.JoinWithPrevious)
                PaintPath(path);
        }

        var burrows = new List<Transform>();
        PaintEnds("burrow", path => path[0], burrowOffset, burrows);
        foreach (var burrow in burrows)
        {
            StartRoutine(Blink(Add(tiles.Find("burrow_lids")!, burrow.Position, PropOrder + 1).Owner));
            eyes.Add(Add(tiles.Find("burrow_eyes")!, burrow.Position + eyesOffset, PropOrder + 2));
            eyes[^1].Owner.SetActive(false);
        }

        PaintEnds("larder", path => path[path.Count - 1], larderOffset, larders);
        // Only the dark squares are drawn: the cloth below has the colour of the light ones.
        foreach (var slot in board.UnitPositions)
        {
            if ((slot.GridPosition.X + slot.GridPosition.Y) % 2 != 0)
                Add("check", board.GetUnitWorldPosition(slot), CheckOrder);
        }
    }

    void PaintPath(BoardPositions.PathPoints path)
    {
        for (var i = 0; i < path.Count; i++)
        {
            var here = path[i].Position;
            var before = i > 0 ? DirectionOf(path[i - 1].Position - here) : null;
            var after = i < path.Count - 1 ? DirectionOf(path[i + 1].Position - here) : null;
            Add(GetTurn(before, after), here, PathOrder + 1);
            if (after is not null)
                PaintStraight(here, path[i + 1].Position, after is "left" or "right" ? "path_h" : "path_v");
        }
    }

    /// <summary>Tiles overlap where the distance is not a multiple of their size.</summary>
    void PaintStraight(Vector3 from, Vector3 to, string tile)
    {
        var length = Vector3.Distance(from, to) - (2 * Tile);
        var count = (int)MathF.Ceiling(length / Tile) + 1;
        for (var i = 0; i < count; i++)
        {
            var distance = count == 1 ? Tile + (length / 2) : Tile + (length * i / (count - 1));
            Add(tile, from + (Vector3.Normalize(to - from) * distance), PathOrder);
        }
    }

    /// <summary>Shakes the larder nearest to a monster that got in, and emits crumbs.</summary>
    public void ShakeLarder(Vector3 place)
    {
        const float Seconds = 0.3f;

        if (larders.MinBy(other => Vector3.DistanceSquared(other.Position, place)) is not { } larder)
            return;
        Tween.Kill(larder);
        larder.LocalScale = new(1.12f, 0.88f, 1);
        larder.TweenScale(1, Seconds).Ease(EaseKind.OutBack);
        if (crumbs is null)
            return;
        crumbs.Transform.Position = larder.Position;
        crumbs.Play();
    }

    /// <summary>Shows wide eyes in the burrows, just before their monsters come out.</summary>
    public void WidenEyes()
    {
        const float Wide = 1.25f;
        const float SecondsToWiden = 0.25f;
        const float SecondsWide = 1;

        foreach (var pair in eyes)
        {
            pair.Owner.SetActive(true);
            new Sequence()
                .Append(pair.TweenScale(Wide, SecondsToWiden).Ease(EaseKind.OutBack))
                .Wait(SecondsWide)
                .Append(pair.TweenScale(1, SecondsToWiden))
                .Call(() => pair.Owner.SetActive(false))
                .On(this);
        }
    }

    /// <summary>Runs as long as the board exists: monsters also wait in the burrow between waves.</summary>
    static IEnumerator Blink(SceneObject lids)
    {
        const float Shut = 0.14f;

        while (true)
        {
            lids.SetActive(false);
            yield return Wait.Seconds(Rnd.Range(3.2f, 4.8f));
            lids.SetActive(true);
            yield return Wait.Seconds(Shut);
        }
    }

    void PaintEnds(string prop, Func<BoardPositions.PathPoints, Transform> getEnd, Vector2 offset, List<Transform>? made = null)
    {
        var places = new List<Vector3>();
        foreach (var path in board.Paths)
        {
            var place = getEnd(path).Position;
            var near = places.FindIndex(other => Vector3.Distance(other, place) < SamePlace);
            if (near < 0)
                places.Add(place);
            else
                places[near] = (places[near] + place) / 2;
        }

        foreach (var place in places)
        {
            var end = Add(prop, place + new Vector3(offset, 0), PropOrder);
            made?.Add(end);
        }
    }

    /// <summary>Tiles are named after the edges that they join, top and bottom first.</summary>
    static string GetTurn(string? before, string? after)
    {
        if (before is null || after is null)
            return $"path_end_{before ?? after}";
        if (before is "left" or "right")
            (before, after) = (after, before);
        return after is "left" or "right" ? $"path_{before}_{after}" : "path_v";
    }

    static string DirectionOf(Vector3 way) => MathF.Abs(way.X) > MathF.Abs(way.Y)
        ? way.X > 0 ? "right" : "left"
        : way.Y > 0 ? "top" : "bottom";

    Transform Add(string tile, Vector3 position, int order) => Add(
        tiles.Find($"{look}_{tile}") ?? throw new InvalidOperationException($"{Name}: the board's tiles have no '{look}_{tile}'."),
        position,
        order);

    Transform Add(Sprite sprite, Vector3 position, int order)
    {
        var made = new SceneObject(sprite.Name) { Layer = Owner.Layer };
        made.Transform.SetParent(Transform);
        made.Transform.Position = position;
        var renderer = made.Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.SortingLayer = Layer;
        renderer.SortingOrder = order;
        return made.Transform;
    }
}
