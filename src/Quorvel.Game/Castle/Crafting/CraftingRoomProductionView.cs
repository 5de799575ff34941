using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rooms;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>Shows the state of the crafting queue in the castle.</summary>
sealed class CraftingRoomProductionView : Component
{
    internal const string Room = "room_crafting";

    [Authored] SceneObject idle = null!;
    [Authored] CraftingRoomProductionProgressView progress = null!;

    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IRoomsDataProvider rooms = null!;

    protected override void OnEnabled()
    {
        UpdateView(initial: true);
        messageHub.Subscribe<CraftingMessages.CraftingStateChangedMessage>(_ => OnStateChanged(), this);
        UpdateTicking();
    }

    protected override void OnDisabled()
    {
        messageHub.UnsubscribeAll(this);
        ticks.Unsubscribe(Tick, TriggerType.OncePerSecond);
    }

    void OnStateChanged()
    {
        UpdateView(initial: false);
        UpdateTicking();
    }

    void UpdateTicking()
    {
        if (crafting.IsCraftingInProgress)
            ticks.Subscribe(Tick, TriggerType.OncePerSecond);
        else
            ticks.Unsubscribe(Tick, TriggerType.OncePerSecond);
    }

    void Tick(float dt) => UpdateView(initial: false);

    void UpdateView(bool initial)
    {
        bool isUnlocked = rooms.IsRoomUnlocked(Room);
        var spell = isUnlocked ? crafting.GetCurrentCraftingResult() : null;
        idle.SetActive(isUnlocked && spell is null);
        progress.Owner.SetActive(spell is not null);
        if (spell is null)
            return;
        progress.SetSpellIcon(icons.GetSpellIcon(spell));
        var (remaining, total) = crafting.GetRemainingCraftingTime();
        progress.SetProgress(spell, remaining, total, initial);
    }
}

/// <summary>The spell above the cauldron, with a ring that fills up while the first copy is crafted.</summary>
sealed class CraftingRoomProductionProgressView : Component
{
    const float FillSeconds = 1;

    [Authored] Image fill = null!;
    [Authored] Text remainingTimeText = null!;

    /// <summary>Includes the text.</summary>
    [Authored] SceneObject remainingTimeRow = null!;
    [Authored] SceneObject collectableVfx = null!;
    [Authored] ClipPlayer collectableAnimation = null!;
    [Authored] Image spellIcon = null!;

    public void SetSpellIcon(Sprite? sprite) => spellIcon.Sprite = sprite;

    public void SetProgress(SpellDefinition spell, TimeSpan remainingTime, TimeSpan totalTime, bool initial)
    {
        float value = MathF.Min(1, (float)((totalTime - remainingTime) / spell.GetCraftingDuration()));
        Tween.Kill(fill);
        if (initial || value < fill.FillAmount)
            fill.FillAmount = value;
        else if (value > fill.FillAmount)
            Tween.Value(fill.FillAmount, value, FillSeconds, to => fill.FillAmount = to).Ease(EaseKind.Linear).On(fill);

        bool isCollectable = value >= 1;
        collectableVfx.SetActive(isCollectable);
        if (isCollectable != collectableAnimation.IsPlaying())
        {
            if (isCollectable)
                collectableAnimation.Play();
            else
                collectableAnimation.Rewind();
        }
        remainingTimeRow.SetActive(remainingTime > TimeSpan.Zero);
        if (remainingTime > TimeSpan.Zero)
            remainingTimeText.Content = Loca.GetTime(remainingTime);
    }
}
