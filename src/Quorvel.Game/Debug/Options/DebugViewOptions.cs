using System.Reflection;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Online;
using Quorvel.Ui;

namespace Quorvel.Debug;

/// <summary>Opens any view over the running game, filled with sample data.</summary>
[DebugCategory(Views)]
public sealed class DebugViewOptions : DebugCustomOptions<DebugViewOptions>
{
    const string Views = "Views";

    static readonly MethodInfo open = typeof(DebugViewOptions).GetMethod(nameof(Open), BindingFlags.NonPublic | BindingFlags.Static)!;

    /// <summary>The name of the view that the two buttons open and close.</summary>
    [DebugEntry("View", 0)] public string View { get; set; } = nameof(UiTemplatesCatalogue.SettingsPanel);

    [DebugEntry("Open View", 1)] public void OpenView() =>
        Get<ICoroutineService>().StartCoroutine(Get<IUiService>().OpenSample(Chosen(), Get<IAssetLoader>()));
    [DebugEntry("Close View", 1)] public void CloseView() => Get<IUiService>().CloseUi(Chosen());

    AssetReferenceUiDefinition Chosen() => UiViews.Catalogue.Find(View) ?? throw new NotNowException($"There is no view called {View}.");

    protected internal override IEnumerable<DebugEntry> Series =>
        from type in typeof(DebugViewOptions).Assembly.GetTypes()
        where type.GetInterfaces().Any(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IUiData<>))
        where DebugOptions.HasServer || type.Namespace != typeof(OnlineInstaller).Namespace
        let name = type.Name.Replace("UiData", "", StringComparison.Ordinal).Replace("Data", "", StringComparison.Ordinal)
        orderby name
        select new DebugCustomEntryDefinition($"Open {name}", Views, 2, open.MakeGenericMethod(type).CreateDelegate<Action>());

    static void Open<T>() where T : class, IUiData<T> => Get<IUiService>().Open(T.Sample);
}
