using Quorvel.Localization;

namespace Quorvel.Map;

/// <summary>The campaign's difficulties, all played on the same map.</summary>
static class Difficulties
{
    /// <summary>With the endings of their battles' file names.</summary>
    static readonly (string Label, string FileEnd)[] all =
    [
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyNormal, "MatchConfig"),
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyHard, "HardMatchConfig"),
        (LocaKeys.Features.MapStagePreviewPopup.DifficultyInsane, "InsaneMatchConfig"),
    ];

    internal static string GetName(int difficulty) => Loca.GetText(all[difficulty].Label);
    internal static IEnumerable<string> GetBattleFiles(string battle) => all.Select(difficulty => battle + difficulty.FileEnd);
}
