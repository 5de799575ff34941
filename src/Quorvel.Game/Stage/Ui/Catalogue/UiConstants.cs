using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Name prefixes, text formats and colours that all views share.</summary>
public static class UiConstants
{
    public const string
        ButtonPrefix = "btn_",
        IconPrefix = "icon_",
        FlatIconPrefix = "icon_flat_",
        CallToActionPrefix = "cta_",
        AllianceIconPrefix = "icon_alliance_symbol_",
        AllianceCrestPrefix = "alliance_shield_";

    public const string
        InlineIconFormat = "<sprite=\"InlineIcons\" name=\"{0}\">",
        InlineIconOverlayFormat = "<sprite=\"InlineIconsOverlay\" name=\"{0}\">",
        SmallIconFormat = "<sprite name=\"{0}_small\">",
        SizeFormat = "<size={0}>{1}</size>",
        AmountWithInlineIconFormat = "{1} <sprite=\"InlineIcons\" name=\"{0}\">",
        InlineIconWithAmountFormat = "<sprite=\"InlineIcons\" name=\"{0}\"> {1}",
        InlineIconOverlayWithAmountFormat = "<sprite=\"InlineIconsOverlay\" name=\"{0}\"> {1}",
        SmallIconWithAmountFormat = "<sprite name=\"{0}_small\"> {1}",
        AllianceLabelFormat = "<uppercase>{0}:</uppercase> <br><size=42><color=#FAF9DF>{1}</color></size>",
        SecondaryTextFormat = "<color=#a58f61>{0}</color>",
        NameAndLevelFormat = "{0} <alpha=#60><space=0.5em>{1}";

    /// <summary>A value, with its increase below it.</summary>
    public static readonly string ValueChangedFormat = ValueAndGain("\n");

    /// <summary>The same in one line.</summary>
    public static readonly string CustomizationIncreaseFormat = ValueAndGain("");

    public const string
        CheckmarkIcon = "bb_checkmark",
        ExclamationIcon = "icon_bb_exclamation",
        LockIcon = "bb_lock",
        InfinitySymbol = "∞";

    static string ValueAndGain(string between) =>
        $"<size=42><color={HexOf(UiTextColors.White)}>{{0}}</color>{between}<size=36><color={HexOf(UiTextColors.EnoughColor)}>{{1}}</color>";

    static string HexOf(Color color) => color.ToString()[..7];

    public static class UiTextColors
    {
        /// <summary>For text on parchment.</summary>
        public static readonly Color NormalColor = FromHex("5C441C");

        /// <summary>For text on buttons, wood and pictures.</summary>
        public static readonly Color White = FromHex("FBF0CE");

        public static readonly Color
            NotEnoughColor = FromHex("F05B5B"),
            EnoughColor = FromHex("A3D64F"),
            ResourceAmountIncreasedColor = FromHex("3F612F");

        /// <summary>Tints pictures of things that are locked or not affordable.</summary>
        public static readonly Color Shade = FromHex("C2B6AE");

        static Color FromHex(string hex) => Color.TryParse($"#{hex}", out var color) ? color : throw new FormatException(hex);
    }
}
