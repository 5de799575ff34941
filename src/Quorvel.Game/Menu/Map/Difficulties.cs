using Quorvel.Localization;

namespace Quorvel.Map;

/// <summary>The same land is walked three times.</summary>
static class Difficulties
{
    /// <summary>And how the files of their battles end.</summary>
    static readonly (string Label, string FileEnd)[] all =
    [
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyNormal, "MatchConfig"),
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyHard, "HardMatchConfig"),
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyInsane, "InsaneMatchConfig"),
    ];

    internal static string GetName(int difficulty) => Loca.GetText(all[difficulty].Label);
    internal static IEnumerable<string> GetBattleFiles(string battle) => all.Select(difficulty => battle + difficulty.FileEnd);
}
