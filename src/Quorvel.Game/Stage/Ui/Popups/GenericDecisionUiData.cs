using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A question or a notice. All texts are already localised.</summary>
public sealed class GenericDecisionUiData : IUiData<GenericDecisionUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.GenericDecisionPopup;

    public static GenericDecisionUiData Sample => new()
    {
        Title = "Leave the table?",
        Message = "The pests are still at the larder. If you go now, they will eat the cake.",
        IsCloseButtonActive = true,
        Buttons = [new ButtonData("Leave", null, ButtonSkin.Alert), new ButtonData("Stay", null)],
    };

    public enum ButtonSkin
    {
        Primary = 0,
        Secondary = 1,
        Alert = 2,
    }

    public string Title { get; init; } = "";
    public string Message { get; init; } = "";
    public Sprite? Picture { get; init; }
    public bool IsCloseButtonActive { get; init; }

    /// <summary>Whether every answer closes the popup.</summary>
    public bool IsClosingOnClick { get; init; } = true;

    /// <summary>Shown below the message, in case the player is asked for it.</summary>
    public string? TraceId { get; init; }

    /// <summary>In display order.</summary>
    public IReadOnlyList<BaseButtonData> Buttons { get; init; } = [];

    public abstract record BaseButtonData(string Text, Action? Action);

    /// <param name="AlwaysCloses">Closes the popup even if <see cref="IsClosingOnClick"/> is false.</param>
    public sealed record ButtonData(string Text, Action? Action, ButtonSkin Skin = ButtonSkin.Primary, bool AlwaysCloses = false) : BaseButtonData(Text, Action);

    /// <summary>An answer that costs premium currency.</summary>
    public sealed record PremiumButtonData(string Text, Action? Action, int Price, PremiumFeature? PremiumFeature = null)
        : BaseButtonData(Text, Action);
}
