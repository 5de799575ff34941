using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Localization;

public enum LocalizationLoggerTags
{
    Localization_Service = 0,
    Localization_Component = 1,
    Localization_Loader = 2,
}

public interface ILocalisationLoader
{
    void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null);
}

public abstract class BaseLocalizationLoader : ILocalisationLoader
{
    public abstract void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null);

    private protected static void HandleLoadedLocalisationDataCollection(
        TextAsset? file, Action<LocalizationDataCollection> onLoaded, Action? onFailed)
    {
        LocalizationDataCollection? texts = null;
        try { texts = file == null ? null : LocalizationDataCollection.Parse(file); }
        catch (FormatException e) { CoreLogger.Error(LocalizationLoggerTags.Localization_Loader, e.Message); }

        if (texts == null)
        {
            onFailed?.Invoke();
            return;
        }
        // Untranslated texts are shown in the default language.
        var settings = LocalizationSettings.Instance;
        if (file!.Name != settings.DefaultLanguage.ToString() && settings.ReadDefaultTexts() is { } english) texts.Complete(english);
        onLoaded(texts);
    }
}

/// <summary>Loads the packaged texts synchronously.</summary>
public class ResourcesLocalisationLoader : BaseLocalizationLoader
{
    public override void LoadLocalisationData(Locale locale, Action<LocalizationDataCollection> onLoaded, Action? onFailed = null) =>
        LoadImpl(onLoaded, onFailed, LocalizationSettings.Instance.PathOf(locale.ToString()));

    protected virtual void LoadImpl(Action<LocalizationDataCollection> onLoaded, Action? onFailed, string path) =>
        HandleLoadedLocalisationDataCollection(Packaged.Load<TextAsset>(path), onLoaded, onFailed);
}

/// <summary>Loads the packaged texts later on the main thread, so that the caller's frame isn't delayed.</summary>
public sealed class ResourcesLocalisationLoaderAsync : ResourcesLocalisationLoader
{
    protected override void LoadImpl(Action<LocalizationDataCollection> onLoaded, Action? onFailed, string path) =>
        MainThread.Post(() => base.LoadImpl(onLoaded, onFailed, path));
}

public sealed class LocaCacheHandler(ICacheDataProvider cache) : JsonCacheDataHandler<LocaResponse>(cache);
