using Quorvel.Accounts;
using Quorvel.Alerts;
using Quorvel.Battle;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Garrison;
using Quorvel.InputRestrictions;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Leaderboards;
using Quorvel.MainMenu;
using Quorvel.Notifications;
using Quorvel.Offline;
using Quorvel.Productions;
using Quorvel.Quests;
using Quorvel.Rewards;
using Quorvel.Rooms;
using Quorvel.SeasonPass;
using Quorvel.Settings;
using Quorvel.Shop;
using Quorvel.Spells;
using Quorvel.StatusIndicators;
using Quorvel.TrophyEvents;
using Quorvel.TutorialScenes;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Quorvel.Units;
using Quorvel.UnlockableFeatures;
using Quorvel.Videos;
using Quorvel.VisualEffects;

namespace Quorvel.Start;

/// <summary>Installs the features in the order in which they start, beginning with the source of their data.</summary>
sealed class FeaturesInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Install<OfflineModeInstaller>();
        b.Install<CheatInstaller>();
        b.Install<PlayerInstaller>();
        b.Install<ResourcesInstaller>();
        b.Install<CostInstaller>();
        b.Install<GameDesignInstaller>();
        b.Install<RequirementsInstaller>();
        b.Install<RewardsInstaller>();
        b.Install<SettingsInstaller>();
        b.Install<InputRestrictionInstaller>();
        b.Install<AudioInstaller>();
        b.Install<TutorialInstaller>();
        b.Install<UnlockableFeatureInstaller>();
        b.Install<InventoryInstaller>();
        b.Install<InventoryItemsInstaller>();
        b.Install<TargetsInstaller>();
        b.Install<TextValidationInstaller>();
        b.Install<VideoRewardInstaller>();
        b.Install<ShopInstaller>();
        b.Install<AppRatingInstaller>();
        b.Install<LimitInstaller>();
        b.Install<ItemAnimationInstaller>();
        b.Install<VisualEffectServiceInstaller>();
        b.Install<LadderInstaller>();
        b.Install<SeasonPassInstaller>();
        b.Install<RankingInstaller>();
        b.Install<TrophyEventInstaller>();
        b.Install<UnitInstaller>();
        b.Install<MailBoxInstaller>();
        b.Install<FlyingResourceInstaller>();
        b.Install<RoomInstaller>();
        b.Install<ProductionInstaller>();
        b.Install<GarrisonInstaller>();
        b.Install<DeckInstaller>();
        b.Install<SpellInstaller>();
        b.Install<CraftingInstaller>();
        b.Install<MatchInstaller>();
        b.Install<AccountInfoInstaller>();
        b.Install<TaskSystemInstaller>();
        b.Install<QuestInstaller>();
        b.Install<StatusIndicatorInstaller>();
        b.Install<NotificationHandlerInstaller>();
        b.Install<ResourceChangeListenerInstaller>();
        b.Bind<CastleUnlock>();
        b.Install<TutorialScenesInstaller>();
        b.Bind<BackButtonController>().ToInterfaces();
    }
}
