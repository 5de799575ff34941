using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Announces a season.</summary>
/// <param name="Banner">The season's large picture.</param>
public sealed record SeasonPassStartUiData(long Iteration, string Banner) : IUiData<SeasonPassStartUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.SeasonPassStartPopUp;
    public static SeasonPassStartUiData Sample => new(3, "illu_battle_pass_top_cheese");
}
