using System.Collections;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Shows resources, rewards, characters and countdowns the way the features' screens do.</summary>
sealed class GoodsPage : Component
{
    static readonly SpriteCategories[] needed = [SpriteCategories.Resources, SpriteCategories.Units, SpriteCategories.Shared];

    static readonly (string Id, string Type, long Amount)[] goods =
        [("gold", "", 250), ("premium", "", 20), ("unit_archer", "unit_card", 12), ("elixir", "", 5), ("trophies", "", 30), ("wood", "", 1_250_000)];

    [Authored] List<ResourceView> counters = [];
    [Authored] List<RewardView> rewards = [];
    [Authored] List<AnimatedIconView> figures = [];
    [Authored] AnimatedProgressBar progress = null!;
    [Authored] CountdownText countdown = null!;

    IconFactory icons = null!;
    IDateTimeProvider clock = null!;
    int collected;

    [Inject]
    internal void Inject(IconFactory iconFactory, IDateTimeProvider dateTimeProvider) => (icons, clock) = (iconFactory, dateTimeProvider);

    protected override void OnEnabled() => StartRoutine(Fill());

    IEnumerator Fill()
    {
        foreach (var category in needed)
            yield return icons.PreloadIconsOfType(category);
        var definitions = goods.Select(g => new ResourceDefinition(g.Id) { ResourceType = g.Type }).ToArray();
        for (int i = 0; i < counters.Count; i++)
            counters[i].SetResource(new ResourceVO(definitions[i], goods[i].Amount * 50));
        for (int i = 0; i < rewards.Count; i++)
            rewards[i].SetReward(new ResourceReward(definitions[i], goods[i].Amount, default));

        figures[0].LoadAndPlayUnit("unit_archer", Animations.UnitAnimations.Idle, showBackground: false);
        figures[1].LoadAndPlayUnit("unit_fireMage", Animations.UnitAnimations.Celebration, showBackground: true);
        figures[2].LoadAndPlayMonster("monster_ratRegular", Animations.MonsterAnimations.Idle);
        countdown.SetEndTimeAndStartCountdown(clock.UtcNow + TimeSpan.FromHours(6.2));
        progress.UpdateProgress(0, 25, animate: false);
    }

    [AuthoredAction]
    public void Collect() => progress.UpdateProgress(collected = (collected + 5) % 30, 25, animate: true);
}
