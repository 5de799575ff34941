using System.Numerics;
using Quorvel.Engine;
using Quorvel.Pools;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Draws lightning between the monsters that one mage has just hit, in the order of their path positions.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder + 2)]
public sealed class LightningMageChainView : Component
{
    static readonly Comparison<(float Position, Transform Hit)> byPosition = (a, b) => a.Position.CompareTo(b.Position);

    /// <summary>The effect by which the simulation marks the monsters that were hit.</summary>
    [Authored] string hitEffectId = "";
    [Authored] LightningMageBoltView boltTemplate = null!;

    readonly List<LightningMageBoltView> bolts = [];
    readonly List<(float Position, Transform Hit)> hits = [];
    ComponentPool<LightningMageBoltView> boltViewPool = null!;
    MonsterPresenter monsterPresenter = null!;
    EntityId sourceEntityId;

    public void Init(EntityId sourceEntityId, MonsterPresenter monsterPresenter) =>
        (this.sourceEntityId, this.monsterPresenter) = (sourceEntityId, monsterPresenter);

    protected override void OnCreated() => boltViewPool = new(container: null, boltTemplate.Owner, Transform);

    protected override void OnDisabled()
    {
        boltViewPool.ReturnAllPooledObjects();
        bolts.Clear();
    }

    protected override void OnUpdate(float dt)
    {
        FindHits();
        UpdateBoltEffectViews();
    }

    void FindHits()
    {
        hits.Clear();
        foreach (var (id, monster) in monsterPresenter.GetViews())
        {
            if (id.PlayerId == sourceEntityId.PlayerId
                && monster.GetFirstVisualEffectViewById(hitEffectId) is { } hit
                && hit.SourceEntityId == sourceEntityId)
            {
                hits.Add((monster.PathPosition, hit.Transform));
            }
        }

        hits.Sort(byPosition);
    }

    void UpdateBoltEffectViews()
    {
        var needed = Math.Max(0, hits.Count - 1);
        for (; bolts.Count > needed; bolts.RemoveAt(bolts.Count - 1))
            boltViewPool.ReturnPooledObject(bolts[^1]);
        while (bolts.Count < needed)
            bolts.Add(boltViewPool.GetPooledObject());
        for (var i = 0; i < needed; i++)
            bolts[i].SetPositions(hits[i].Hit, hits[i + 1].Hit);
    }
}

/// <summary>A bolt between two monsters. Its jagged shape changes constantly.</summary>
public sealed class LightningMageBoltView : Component
{
    /// <summary>Seconds.</summary>
    const float TimeBetweenShapes = 0.05f;

    /// <summary>World units to each side.</summary>
    const float Jag = 0.14f;

    [Authored(From = Search.Self)] LineRenderer lineRenderer = null!;

    float untilNextShape;

    public void SetPositions(Transform start, Transform end)
    {
        var (from, to) = (start.Position, end.Position);
        var last = lineRenderer.PointCount - 1;
        lineRenderer.SetPoint(0, from);
        lineRenderer.SetPoint(last, to);
        if ((untilNextShape -= Time.Delta) > 0)
            return;

        untilNextShape = TimeBetweenShapes;
        var way = to - from;
        var across = new Vector3(-way.Y, way.X, 0);

        // Two monsters at the same place have no direction between them, so there is nothing to normalise.
        across = across.Length() > Jag ? Vector3.Normalize(across) * Jag : across;
        for (var i = 1; i < last; i++)
            lineRenderer.SetPoint(i, from + (way * i / last) + (across * Rnd.Range(-1f, 1f)));
    }

    protected override void OnEnabled() => untilNextShape = 0;
}
