namespace Quorvel.Core;

/// <summary>The texts of the whole process, for those who cannot be handed the service: definitions that name themselves, above all.</summary>
public static class LocalizationService
{
    static ILocalizationService? instance;

    public static ILocalizationService Instance => instance ?? throw new InvalidOperationException("No texts yet: start-up installs them first.");

    public static void SetLocalizationServiceImplementation(ILocalizationService service) => instance = service;
}
