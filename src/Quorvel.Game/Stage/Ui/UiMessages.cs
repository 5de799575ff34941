using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Messages between views.</summary>
public static class UiMessages
{
    public enum MainMenuTabType
    {
        Battle = 0,
        Castle = 1,
        Events = 2,
        Shop = 3,
        Clan = 4,
    }

    public sealed record SwitchMainMenuTabToggle(MainMenuTabType MainMenuTabType) : IMessage;

    /// <summary>A panel has switched to another tab.</summary>
    public abstract record PanelTabChanged(string TabName) : IMessage;

    public sealed record BuildingPanelTabChanged(BuildingPanelTab BuildingPanelTab, RectTransform? TargetRect)
        : PanelTabChanged(BuildingPanelTab.ToString());

    public sealed record InventoryPanelTabChanged(InventoryPanelTab Tab) : PanelTabChanged(Tab.ToString());
    public sealed record TradingPanelTabChanged(TradingPanelTab TradingPanelTab) : PanelTabChanged(TradingPanelTab.ToString());
    public sealed record WonderDetailPanelTabChanged(WonderDetailPanelTab WonderDetailPanelTab) : PanelTabChanged(WonderDetailPanelTab.ToString());
    public sealed record SeasonPassPanelTabChanged(SeasonPassPanelTab SeasonPassPanelTab) : PanelTabChanged(SeasonPassPanelTab.ToString());

    public sealed record MenuToggled(bool Shown, float Height) : IMessage;
    public sealed record ToggleOverlayCamera(bool IsActive) : IMessage;

    /// <summary>Sets the text of the navigation bar at the top, and what "back" does.</summary>
    public sealed record UpdateNavigationBar(string Text, Action? BackAction) : IMessage;

    /// <summary>Sets the action with which the back key folds something that has unfolded over a view. Null when it is folded.</summary>
    public sealed record FoldWithBackKey(Action? Fold) : IMessage;

    /// <summary>The shop covers the navigation bar while it is open.</summary>
    public sealed record ToggleNavigationBar(bool ShowNavigation, bool ShowContext) : IMessage
    {
        public ToggleNavigationBar(bool show) : this(show, show)
        {
        }
    }

    public sealed record LoadingScreenClosed : IMessage;
    public sealed record GenericItemPickerOpened : IMessage;
    public sealed record AgeTransitionPanelClosed : IMessage;

    // From here on: messages of the map that leads from battle to battle.

    public sealed record PveMapChangeFocus(int FocusIndex, Vector2 ScrollOffset) : IMessage;
    public sealed record ActiveMapChanged(int NewMapId) : IMessage;
    public sealed record ClosePveMap : IMessage;
    public sealed record PvpMapShowBackButton : IMessage;

    /// <summary>The player has been shown everything they gained from a battle on the map, including the next difficulty.</summary>
    public sealed record PveMapGainsSeen : IMessage;

    /// <summary>The map has stopped moving.</summary>
    public sealed record PvEMapCanInteract : IMessage;
    public sealed record ScrollPvEMapToConfigMessage(int MapId, int StepIndex) : IMessage;

    public sealed record SwitchPvEMarkerMessage(
        int MapId, string UnitId, string MonsterId, int MonsterAnimation, int UnitAnimation, bool UseMonster) : IMessage;

    public sealed record TravelMapMarkerMessage(int MapId, int EncounterIndex) : IMessage;
    public sealed record MapMarkerReachedDestination : IMessage;
    public sealed record ForceReloadPveMap : IMessage;
}

public enum BuildingPanelTab { None, ProductionTab, UpgradeTab, InfoTab, Customization, Exit, EconomyBoost }
public enum InventoryPanelTab { Commander, Building, Customization, Items }
public enum TradingPanelTab { CreateOffer, GlobalOffers, TradeRelations }
public enum WonderDetailPanelTab { None, Info, Build, Contribute, Production, UnitInfo, Upgrade, AutoProduction }
public enum SeasonPassPanelTab { None, Quests, Rewards }
