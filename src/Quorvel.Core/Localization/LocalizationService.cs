namespace Quorvel.Core;

/// <summary>Static access to the texts where the service can't be injected, mainly in definitions that return their own names.</summary>
public static class LocalizationService
{
    static ILocalizationService? instance;

    public static ILocalizationService Instance => instance ?? throw new InvalidOperationException("The texts are not available yet; they are installed at startup.");

    public static void SetLocalizationServiceImplementation(ILocalizationService service) => instance = service;
}
