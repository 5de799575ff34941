using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

public abstract class HeartsViewBase : Component
{
    [Inject] protected readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] protected readonly IMessageHubService messageHub = null!;
    protected PlayerId playerId;
    protected int currentHearts;

    public void Init(PlayerId player)
    {
        playerId = player;
        currentHearts = battleDataProvider.GetPlayerStartHealth();
        SetInitialHearts(currentHearts);
    }

    protected abstract void SetInitialHearts(int hearts);
    protected abstract void SetHearts(int previousHearts, int newHearts);

    protected override void OnEnabled() => messageHub.Subscribe<BattleMessages.PlayerHealthChangedMessage>(OnHealthChanged, this);
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnHealthChanged(BattleMessages.PlayerHealthChangedMessage message)
    {
        if (message.PlayerId != playerId)
            return;
        SetHearts(currentHearts, message.NewHealth);
        currentHearts = message.NewHealth;
    }
}

/// <summary>Shows one icon per heart.</summary>
public sealed class HeartsView : HeartsViewBase
{
    [Authored] HeartView heartTemplate = null!;
    [Authored] bool rightAligned;
    readonly List<HeartView> heartViews = [];

    protected override void SetInitialHearts(int hearts)
    {
        foreach (var view in heartViews)
            EngineObject.Destroy(view.Owner);
        heartViews.Clear();
        for (var i = 0; i < hearts; i++)
            heartViews.Add(heartTemplate.Owner.Clone(Transform).Get<HeartView>()!);
    }

    protected override void SetHearts(int previousHearts, int newHearts)
    {
        for (var i = Math.Min(previousHearts, heartViews.Count) - 1; i >= Math.Max(newHearts, 0); i--)
            heartViews[HeartView.IndexOf(i, heartViews.Count, rightAligned)].LoseHeart();
        for (var i = Math.Max(previousHearts, 0); i < newHearts && i < heartViews.Count; i++)
            heartViews[HeartView.IndexOf(i, heartViews.Count, rightAligned)].RestoreHeart();
    }
}

/// <summary>The icon of a heart or a shield.</summary>
public sealed class HeartView : Component
{
    static readonly int LooseHeartTrigger = Animator.Id("LooseHeart"), RestoreHeartTrigger = Animator.Id("RestoreHeart");

    [Authored(From = Search.Self)] Animator animator = null!;

    public void LoseHeart() => animator.SetTrigger(LooseHeartTrigger);
    public void RestoreHeart() => animator.SetTrigger(RestoreHeartTrigger);

    /// <summary>The last heart is lost first. In a right-aligned row, that is the leftmost one.</summary>
    internal static int IndexOf(int heart, int count, bool rightAligned) => rightAligned ? count - 1 - heart : heart;
}
