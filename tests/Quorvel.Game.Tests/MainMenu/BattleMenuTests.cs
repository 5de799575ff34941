using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Offline;
using Quorvel.Spells;

namespace Quorvel.Tests.MainMenu;

public sealed class BattleMenuTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quorvel-menu-").FullName;
    HeadlessHost? game;

    public void Dispose()
    {
        game?.Dispose();
        Directory.Delete(folder, true);
    }

    static T Resolve<T>() where T : class => Scenes.Active.Container!.Resolve<T>();

    void Start(long tokens, long trophies) => Start(new()
    {
        resources = [new() { id = "pve_tokens", amount = tokens }, new() { id = "trophies", amount = trophies }],
    });

    void Start(OfflineSavegame progress)
    {
        File.WriteAllText(Path.Combine(folder, "offline_save.dat"), FieldJson.Write(progress));
        game = GameFiles.Start(folder);
        game.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene", maxSeconds: 30);
        game.Step(1);
    }

    void Tap(string path)
    {
        game!.Touch.Tap(path);
        game.Step(1);
    }

    [Fact]
    public void Whoever_comes_back_receives_what_he_has_earned()
    {
        Start(tokens: 30, trophies: 160);
        Assert.True(Resolve<IUnitsDataProvider>().HasUnit("unit_lightningMage"));
        Assert.Equal("spell_petrify", Resolve<ISpellDataProvider>().GetEquippedSpell(0)?.DefinitionId);
        Assert.False(Resolve<IPveLadderDataProvider>().HasUnclaimedRewards());
        Assert.False(Resolve<IArenaLadderDataProvider>().HasUnclaimedRewards());

        Tap("CollectRewardsPopup/Collect");
        Assert.Null(Scenes.FindActive("CollectRewardsPopup"));
        Assert.Empty(game!.Errors);
    }

    [Fact]
    public void A_spell_that_is_used_up_makes_room_for_one_that_is_not()
    {
        Start(new OfflineSavegame
        {
            resources = [new() { id = "pve_tokens", amount = 30 }],
            inventory =
            [
                new() { id = "spell_petrify", amount = 0 },
                new() { id = "spell_miniBoss", amount = 1 },
                new() { id = "spell_cloning", amount = 0 },
                new() { id = "spell_allIn", amount = 2 },
            ],
            spells = ["spell_petrify", "spell_miniBoss", "spell_cloning"],
        });

        var spells = Resolve<ISpellDataProvider>();
        Assert.Equal(
            ["spell_allIn", "spell_miniBoss", "spell_cloning"],
            Enumerable.Range(0, spells.MaxSpellSlots).Select(slot => spells.GetEquippedSpell(slot)?.DefinitionId));
    }

    [Fact]
    public void What_he_has_earned_is_safe_while_he_still_looks_at_it()
    {
        Start(tokens: 30, trophies: 0);
        Assert.NotNull(Scenes.FindActive("CollectRewardsPopup"));

        Assert.True(SpinWait.SpinUntil(
            () => File.ReadAllText(Path.Combine(folder, "offline_save.dat")).Contains("unit_lightningMage", StringComparison.Ordinal), 5000));
    }

    [Theory]
    [InlineData(30, 4, 0, false)]
    [InlineData(30, 1, 0, true)]
    [InlineData(160, 17, 1, false)]
    [InlineData(480, 48, 2, true)]
    public void Every_battle_that_was_reached_is_one_touch_away(long tokens, int level, int difficulty, bool isReplay)
    {
        Start(tokens, trophies: 0);
        Tap("CollectRewardsPopup/Collect");
        if (level == 1)
            Scenes.FindActive("Levels")!.Get<ScrollView>()!.NormalizedPosition = default;
        game!.Touch.Tap($"Rows/Row[{15 - (level - 1) % 16}]");
        game.RunUntil(() => Scenes.Active.Name == "BattleContextScene", maxSeconds: 10);

        var config = Resolve<BattleInitService>().MatchConfig;
        Assert.Equal((level, difficulty, isReplay, true), (config.PvELevel, config.Difficulty, config.IsReplay, config.IsPveBattle));
    }
}
