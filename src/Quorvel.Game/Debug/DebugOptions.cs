using Quorvel.Engine;
using Quorvel.Online;

namespace Quorvel.Debug;

/// <summary>All pages of the debug panel.</summary>
public sealed class DebugOptions
{
    const string FirstMenu = "Frequently Used Menu", MainScene = "MainScene";

    public static DebugOptions Current => DebugPanel.Instance.Root;

    /// <summary>The services of the active scene, which include those of the battle during one.</summary>
    public static Container Container => Services ?? throw new InvalidOperationException("The game is still loading.");

    /// <summary>False while the game is loading, which a change of the language causes, too.</summary>
    public static bool IsReady => Services != null;

    /// <summary>Whether the services for a game server are installed. Some entries have no effect without them.</summary>
    internal static bool HasServer => Services?.TryResolve<NetworkStateChart>(out _) == true;

    static Container? Services => Scenes.Active.Container ?? Scenes.Find(MainScene)?.Container;

    internal IReadOnlyList<DebugCustomMenu> Navigation { get; } =
    [
        new("Resources") { Options = [DebugCheatResourceOptions.Instance, DebugCheatRewardOptions.Instance, DebugCheatInventoryItems.Instance] },
        new("Progress") { Options = [DebugCheatFeatureOptions.Instance, DebugQuestOptions.Instance] },
        new("PvE Cheats") { Options = [DebugPvECampaignCheatOptions.Instance] },
        new("Battle Cheats") { Options = [DebugBattleCheatOptions.Instance] },
        new("Boss Cheats") { Options = [DebugBattleCheatBossOptions.Instance] },
        new("PowerUp Cheats") { Options = [DebugPowerUpCheatOptions.Instance] },
        new("Unit Cheats") { Options = [DebugUnitCheatOptions.Instance] },
        new("Spell Cheats") { Options = [DebugSpellCheatOptions.Instance] },
        new("Garrison Cheats") { Options = [DebugGarrisonCheatOptions.Instance] },
        new("TechArt Cheats") { Options = [DebugArtBattleTestSceneOptions.Instance] },
        new("Tutorial Cheats") { Options = [DebugTutorialCheatOptions.Instance] },
        new("Feature Cheats") { Options = [DebugCheatFeatureOptions.Instance] },
        new("Debug")
        {
            SubMenus =
            [
                new("Device") { Options = [DebugDeviceOptions.Instance, DebugLocaOptions.Instance, DebugErrorTracking.Instance, DebugNotificationsOptions.Instance] },
                new("Game")
                {
                    Options =
                    [
                        DebugTutorialOptions.Instance, DebugGameOptions.Instance, DebugAccountOptions.Instance, DebugAccountExportOptions.Instance,
                        DebugMagicPinOptions.Instance,
                    ],
                },
                new("Graphics") { Options = [DebugGraphicOptions.Instance] },
                new("Views") { Options = [DebugViewOptions.Instance] },
                new("Video Rewards") { Options = [DebugVideoRewardOptions.Instance] },
            ],
            Options = [DebugDisplayOptions.Instance],
        },
        new("Payment") { Options = [DebugCheatShopOfferOptions.Instance] },
        new("Scenario") { Options = [DebugCheatScenarioOptions.Instance, DebugCheatScenarioScriptsOptions.Instance] },
        new(FirstMenu)
        {
            Options =
            [
                DebugServerCheatOptions.Instance, DebugAccountSessionOptions.Instance, DebugBattleCheatOptions.Instance, DebugTutorialCheatOptions.Instance,
                DebugPvECampaignCheatOptions.Instance,
            ],
        },
    ];

    /// <summary>Each container once, whether its page is open or not.</summary>
    internal IEnumerable<(DebugCustomMenu Menu, DebugCustomOptions Container)> Containers =>
        Navigation.SelectMany(m => m.SubMenus.Prepend(m)).SelectMany(m => m.Options, (menu, container) => (menu, container)).DistinctBy(c => c.container);

    public bool OnLoaded()
    {
        DebugCustomHandler.Instance.OnLoaded(Navigation, FirstMenu);
        return true;
    }

    public bool OnUnloaded()
    {
        DebugCustomHandler.Instance.OnUnloaded();
        return true;
    }
}
