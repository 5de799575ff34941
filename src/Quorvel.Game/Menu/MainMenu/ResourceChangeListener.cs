using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.MainMenu;

/// <summary>Keeps every change of the player's goods in the mailbox, so that a screen that was not there can still show it.</summary>
sealed class ResourceChangeListener(IMessageHubService messageHub, IMailBoxService mailBox) : IInitializable
{
    public void Initialize() => messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(
        message => mailBox.AddMail(new ResourceChangedMail(new ResourceVO(message.Resource.Definition, message.ChangeAmount))), this);
}

public sealed class ResourceChangeListenerInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<ResourceChangeListener>().ToInterfaces();
}
