using Quorvel.Alerts;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Start;

/// <summary>Installs the UI services that all features share.</summary>
public sealed class GameUiServiceInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Install<UiServiceInstaller>();
        b.Bind<UiAlertService>().ToInterfaces();
        b.Bind<UILoadingHintService>().ToInterfaces();
        b.Bind<IconFactory>();
        b.Bind<UiPopupQueueService>().ToInterfaces();
        b.Bind<UiConfirmationService>().ToInterfaces();
        b.Bind<InteractionBlockService>().ToInterfaces();
        b.Bind<UiGameExceptionService>().ToInterfaces();
        b.Bind<ClientReloadPushProtoHandler>().ToInterfaces();
        b.Bind<ServerMessageResponseProtoHandler>().ToInterfaces();
        b.Bind<UiLinkService>().ToInterfaces();
    }
}
