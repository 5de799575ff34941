using System.Globalization;

namespace Quorvel.Ui;

/// <summary>What the player is about to spend premium currency on.</summary>
public sealed class PremiumFeature(string? featureMainType, string? featureSubType, Func<long> getRequiredAmount, string additionalInformation)
{
    public string FeatureMainType { get; } = (featureMainType ?? "").ToLower(CultureInfo.InvariantCulture);
    public string FeatureSubType { get; } = (featureSubType ?? "").ToLower(CultureInfo.InvariantCulture);

    /// <summary>Returns the current price, which may fall while the player decides.</summary>
    public Func<long> GetRequiredAmount => getRequiredAmount;
    public string AdditionalInformation => additionalInformation;
}
