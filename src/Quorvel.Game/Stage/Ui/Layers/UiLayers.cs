using System.Numerics;
using System.Reflection;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The layers of the game, back to front.</summary>
public static class UiLayers
{
    public const float MatchWidthOrHeight = 0.5f;
    public const CanvasMode DefaultRenderMode = CanvasMode.Camera;
    public const ScreenMatchMode DefaultScreenMatchMode = ScreenMatchMode.Expand;

    public static readonly Vector2 ReferenceResolution = new(1080, 1920);

    // Each layer takes the next lower ordinal, so their order here is their order on the screen.
    static int layerOrdinal = 100;

    public static readonly UiLayerDefinition
        Background = Next(UiLayerNames.Background),
        Map = Next(UiLayerNames.Map),
        HudPanels = Next(UiLayerNames.HudPanels),
        Hud = Next(UiLayerNames.Hud),
        PanelsBackground = Next(UiLayerNames.PanelsBackground),
        Panels = Next(UiLayerNames.Panels),
        CameraPanels = Next(UiLayerNames.CameraPanels),
        Shops = Next(UiLayerNames.Shops),
        TopPanels = Next(UiLayerNames.TopPanels),
        Popups = Next(UiLayerNames.Popups),
        AllianceChat = Next(UiLayerNames.AllianceChat),
        Rewards = Next(UiLayerNames.Rewards),
        LootFeedback = Next(UiLayerNames.LootFeedback),
        InteractionBlock = Next(UiLayerNames.InteractionBlock, match: ScreenMatchMode.MatchWidthOrHeight),
        Loading = Next(UiLayerNames.Loading, match: ScreenMatchMode.MatchWidthOrHeight),
        PopupsForeground = Next(UiLayerNames.PopupsForeground),
        Tutorial = Next(UiLayerNames.TutorialLayer),
        AboveEverything = Next(UiLayerNames.AboveEverything, CanvasMode.Overlay);

    /// <summary>The layers by <see cref="UiLayerDefinition.Name"/>, as used in authored data.</summary>
    public static readonly IReadOnlyDictionary<string, UiLayerDefinition> UiLayerDefinitionMapping =
        typeof(UiLayers).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Select(f => f.GetValue(null))
            .OfType<UiLayerDefinition>()
            .ToDictionary(l => l.Name);

    static UiLayerDefinition Next(string name, CanvasMode mode = DefaultRenderMode, ScreenMatchMode match = DefaultScreenMatchMode) =>
        new(name, layerOrdinal--, ReferenceResolution, MatchWidthOrHeight, mode, match, ExtendedCanvasScaler.SourceMode.Screen);
}

public static class UiLayerNames
{
    public const string
        Background = nameof(Background),
        Map = nameof(Map),
        HudPanels = nameof(HudPanels),
        Hud = nameof(Hud),
        PanelsBackground = nameof(PanelsBackground),
        Panels = nameof(Panels),
        CameraPanels = nameof(CameraPanels),
        Shops = nameof(Shops),
        TopPanels = nameof(TopPanels),
        Popups = nameof(Popups),
        AllianceChat = nameof(AllianceChat),
        Rewards = nameof(Rewards),
        LootFeedback = nameof(LootFeedback),
        InteractionBlock = nameof(InteractionBlock),
        Loading = nameof(Loading),
        PopupsForeground = nameof(PopupsForeground),
        TutorialLayer = nameof(TutorialLayer),
        AboveEverything = nameof(AboveEverything);
}

/// <summary>The project's render layers.</summary>
public enum UiRenderLayers
{
    Default = 0,
    TransparentFX = 1,
    IgnoreRaycast = 2,
    Water = 4,
    UI = 5,
    World = 6,
    RenderTexture = 7,
}
