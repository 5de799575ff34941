using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

// Triggered by the battle, map encounter or screen that refers to their key.

sealed class AppIntroHandler() : TutorialKeyHandler(TutorialKeys.AppIntro);
sealed class FirstBattleIntroHandler() : TutorialKeyHandler(TutorialKeys.FirstBattle);
sealed class PvELevel02TutorialKeyHandler() : TutorialKeyHandler(TutorialKeys.PvELevel02);
sealed class PvELevel03TutorialKeyHandler() : TutorialKeyHandler(TutorialKeys.PvELevel03);
sealed class TutorialFirstPvPBattleHandler() : TutorialKeyHandler(TutorialKeys.FirstPvPBattle);
sealed class PowerUpsTutorialKeyHandler() : TutorialKeyHandler(TutorialKeys.PowerUpsTutorial);
sealed class ChangeDisplayNameTutorialKeyHandler() : TutorialKeyHandler(TutorialKeys.ChangeDisplayNameTutorial);
sealed class PostBattleTutorialHandler() : TutorialKeyHandler(TutorialKeys.PostBattleTutorial);
sealed class CampaignIntroHandler() : TutorialKeyHandler(TutorialKeys.CampaignIntro);
sealed class ColdMageIntroHandler() : TutorialKeyHandler(TutorialKeys.IntroColdMage);
sealed class FireMageIntroHandler() : TutorialKeyHandler(TutorialKeys.IntroFireMage);
sealed class AlchemistIntroHandler() : TutorialKeyHandler(TutorialKeys.IntroAlchemist);
sealed class LightningMageIntroHandler() : TutorialKeyHandler(TutorialKeys.LightningMageIntro);
sealed class BattleWithAlchemistIntroHandler() : TutorialKeyHandler(TutorialKeys.BattleWithAlchemist);
sealed class BossFightAct1Handler() : TutorialKeyHandler(TutorialKeys.BossFightAct1);
sealed class Act1OutroHandler() : TutorialKeyHandler(TutorialKeys.Act1Outro);
sealed class SpiderLairIntroCutsceneHandler() : TutorialKeyHandler(TutorialKeys.SpiderLairIntroCutscene);
sealed class EndBossIntroCutsceneHandler() : TutorialKeyHandler(TutorialKeys.EndBossIntroCutscene);
sealed class EndBossOutroCutsceneHandler() : TutorialKeyHandler(TutorialKeys.EndBossOutroCutscene);
