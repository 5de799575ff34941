using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.PowerUps;
using Quorvel.Quests;
using Quorvel.Simulation;
using Quorvel.Tests.Ui;
using Quorvel.Ui;

namespace Quorvel.Tests.Battle;

/// <summary>Checks that a battle's texts fit, including all others that can appear in the same places.</summary>
public sealed class BattleFittingTests
{
    /// <summary>The longest names of opponents.</summary>
    static readonly string[] rivals = ["Invisible Strawberry", "Steadfast-Raspberry"];

    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1440, 1920)]
    public void Every_text_of_a_duel_fits_its_place_in_all_languages(int width, int height)
    {
        using var game = new BattleGame(screenSize: (width, height));
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 5000);
        var duel = game.Load("PvPMatchConfig");
        var design = game.Get<IGameDefinitionDataProvider>();
        var (monsters, powerUps, units) = (design.GetAll<MonsterDefinition>(), design.GetAll<PowerUpDefinition>(), design.GetAll<UnitDefinition>());
        var bosses = monsters.Where(monster => monster.Category == MonsterCategory.Boss).Select(boss => Loca.GetMonsterName(boss.DefinitionId));
        // Unit upgrades are only offered in battles on the map, but on the same reels.
        PlayerPowerUpInfo[] offers =
        [
            .. powerUps.Select(powerUp => new PlayerPowerUpInfo(powerUp.DefinitionId, PlayerPowerUpType.PowerUp)),
            .. units.Select(unit => new PlayerPowerUpInfo(unit.DefinitionId, PlayerPowerUpType.ManaPowerUp)),
        ];
        var tasks = design.GetAll<QuestlineDefinition>().SelectMany(questline => questline.Tasks).Select(task => task.Task)
            .Concat(design.GetAll<TaskPoolEntryDefinition>().Select(entry => entry.Task!)).ToList();
        var misfits = new Misfits(game.Host, game.Get<ILocalizationService>());
        foreach (var _ in misfits.EachLanguage())
        {
            // The same opponent for all languages, as another might stop the monsters that this test lets through.
            Rnd.Seed(0);
            game.Get<BattleInitService>().EnterBattle(duel);
            misfits.NoteWhenOpen("BattleLoadingScreen/Below");
            misfits.Try("BattleLoadingScreen/Above/Name", rivals);
            game.BeginBattle();
            misfits.NoteWhenOpen("BattlePowerUpsSelectionPanel/Countdown");
            var selection = Scenes.FindActive("BattlePowerUpsSelectionPanel")!.Get<BattlePowerUpSelectionPresenter>()!;
            var reel = Scenes.FindActive("Reel1")!.Get<BattlePowerUpReelItemView>()!;
            foreach (var offer in offers)
            {
                selection.ShowOffer(reel, offer);
                misfits.Note();
            }

            var descriptions = powerUps.SelectMany(
                powerUp => Enumerable.Range(1, powerUp.MaxLevel).Select(level => powerUp.GetLocalizedDescription(level))).ToList();
            misfits.NoteWhenOpen("Picks/Own");
            misfits.Try("Own/Label", powerUps.Select(powerUp => powerUp.GetLocalizedName()));
            misfits.Try("Own/Description", descriptions);

            misfits.NoteWhenOpen("Duel/Boss/Box/Name");
            misfits.Try("Duel/Boss/Box/Name", bosses);
            misfits.Try("BattleHudPanel/Duel/Name", rivals);
            game.Host.RunUntil(() => Scenes.FindActive("BattlePowerUpsSelectionPanel") is null, maxSeconds: 10);
            game.Host.Touch.Tap("Bottom/PowerUps/PowerUp");
            misfits.NoteWhenOpen("PowerUp/Tip/Text");
            misfits.Try("PowerUp/Tip/Text", descriptions);
            game.Host.Do(() => game.Get<IUiService>().OpenUi(UiViews.Catalogue.BattleBossRoulettePanel));
            misfits.NoteWhenOpen("BattleBossRoulettePanel");
            misfits.Try("BattleBossRoulettePanel/Name", bosses);
            game.Host.Do(() => game.Get<IUiService>().CloseUi(UiViews.Catalogue.BattleBossRoulettePanel));

            game.RunUntilPlayPhase();
            game.LetThrough("monster_miniBossRegular");
            misfits.NoteWhenOpen("BattleResultPanel/Row5");
            misfits.Try("Reason", monsters.Select(monster => Loca.GetText(
                monster.Category == MonsterCategory.Boss ? LocaKeys.Features.Battle.BattleResultScreen.LostToBoss
                : monster.DefinitionId == "monster_miniBossRegular" ? LocaKeys.Features.Battle.BattleResultScreen.LostToFrenzy
                : LocaKeys.Features.Battle.BattleResultScreen.LostToPest, [Loca.GetMonsterName(monster.DefinitionId)])));
            misfits.Try("BattleResultPanel/Rival/Name", rivals);
            misfits.Try("Row1/Name", units.Select(
                unit => Loca.GetText($"{LocaKeys.Features.Units.Names.NamesKey}.{unit.DefinitionId}")));
            game.Host.Touch.Tap("BattleResultPanel/Continue");
            misfits.NoteWhenOpen("BattleResultRewardsPanel");
            game.Host.Touch.Tap("Quests/Next");
            misfits.NoteWhenOpen("Quests/Task/Gain");
            misfits.Try("Quests/Task/Gain", [NumberLocalization.ToAddedValue(12_300)]);
            misfits.Try("Quests/Task/Description", tasks.Select(task => game.Get<ITaskDataProvider>().GetViewData(task).Description));
            game.GoToMainMenu();
        }

        misfits.Check();
    }

    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1440, 1920)]
    public void Every_text_of_a_battle_on_the_map_fits_its_place_in_all_languages(int width, int height)
    {
        using var game = new BattleGame(screenSize: (width, height));
        game.GoToMainMenu();
        var battle = game.Load("PvELevel06MatchConfig");
        var step = game.Get<IPveLadderDataProvider>().GetLadderSteps()[0];
        var misfits = new Misfits(game.Host, game.Get<ILocalizationService>());
        foreach (var _ in misfits.EachLanguage())
        {
            game.EnterBattle(battle);
            misfits.NoteWhenOpen("BattleHudPanel/Objectives/Open");
            misfits.Try("Objectives/Open/Name", ((string[])["KillMonsters", "Survive", "SpawnUnits", "MergeUnits", "SellUnits"])
                .Select(goal => Loca.GetText($"{LocaKeys.Features.Battle.Objectives.ObjectivesKey}.{goal}")));
            game.Host.Touch.Tap("Own/UnitSlot2x0");
            misfits.NoteWhenOpen("Bubble/Buy");

            game.Surrender(game.Own);
            misfits.NoteWhenOpen("PvEBattleResultRewardPopup/TryAgain");
            misfits.Try("PvEBattleResultRewardPopup/Lost/Text", Enumerable.Range(0, 6).Select(
                help => Loca.GetText($"{LocaKeys.Features.Battle.HelpTexts.HelpTextsKey}.HelpText{help}")));
            game.GoToMainMenu();
            foreach (var isReplay in (bool[])[true, false])
            {
                game.EnterBattle(battle);
                game.Host.Do(() => game.Get<IUiService>().OpenUi(
                    UiViews.Catalogue.PvEBattleResultRewardPopup, new PvEBattleResultUiData(IsVictory: true, step, isReplay)));
                misfits.NoteWhenOpen("PvEBattleResultRewardPopup/Won");
                game.GoToMainMenu();
            }
        }

        misfits.Check();
    }
}
