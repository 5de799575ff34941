using System.Reflection;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Performance;
using Quorvel.Ticks;
using Quorvel.Ui;
using Binder = Quorvel.Engine.Binder;

namespace Quorvel.Start;

/// <summary>
/// All that runs when a test of the game is over: a farewell, and nothing that could touch a server or the player's progress. A build chooses
/// it with the first scene in StartConfiguration.json.
/// </summary>
sealed class EndOfBetaInstaller : InstallerComponent
{
    /// <summary>Where one can subscribe to the newsletter. Without it nobody is asked to.</summary>
    [Authored] readonly string newsletterPage = "";

    public override void InstallBindings(Binder b)
    {
        PerformanceTracker.FinishOperation(AppInitialization.LoadMainScene);
        b.Bind<LocaReInitHandler>().ToSelfAndInterfaces().Eager();
        b.Bind<TickProvider>().ToInterfaces();
        b.Bind<Clock>().ToSelfAndInterfaces();
        b.Install<AssetLoaderInstaller>();
        b.Install<InputRestrictionInstaller>();
        b.Install<UiServiceInstaller>();
        b.Bind<IResourcesDataProvider>().FromInstance(DispatchProxy.Create<IResourcesDataProvider, MockResourceDataProvider>());
        b.Bind<ShowEndOfBetaService>().ToSelfAndInterfaces().WithArguments(newsletterPage).Eager();
    }
}

/// <summary>Buttons that can have a price want to know what the player owns. Here none has.</summary>
class MockResourceDataProvider : DispatchProxy
{
    protected override object Invoke(MethodInfo? targetMethod, object?[]? args) =>
        throw new NotSupportedException($"{targetMethod?.Name}: there are no resources after the end of the test.");
}

sealed class ShowEndOfBetaService(IUiService ui, string newsletterPage) : IInitializable
{
    public void Initialize()
    {
        List<GenericDecisionUiData.BaseButtonData> buttons =
            [new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.QuitYes), App.Quit, GenericDecisionUiData.ButtonSkin.Secondary)];
        if (newsletterPage.Length > 0)
            buttons.Insert(0, new GenericDecisionUiData.ButtonData("Sign up", OnSubscribeToNewsletter));
        ui.Open(new GenericDecisionUiData
        {
            Title = "End of beta",
            Message = "The test kitchen closes today. Thank you for cooking with us!"
                + (newsletterPage.Length > 0 ? "\nSubscribe to our newsletter below, and you will hear when the table is laid again." : ""),
            IsClosingOnClick = false,
            Buttons = buttons,
        }, UiLayers.PopupsForeground);
    }

    void OnSubscribeToNewsletter()
    {
        App.OpenUrl(newsletterPage);
        App.Quit();
    }
}
