namespace Quorvel.Core;

/// <summary>Static access to the texts where the service can't be injected, mainly in definitions that return their own names.</summary>
public static class LocalizationService
{
    static ILocalizationService? instance;

    public static ILocalizationService Instance => instance ?? throw new InvalidOperationException("No texts yet: start-up installs them first.");

    public static void SetLocalizationServiceImplementation(ILocalizationService service) => instance = service;
}
