using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.MainMenu;

/// <summary>Stores each change of a resource in the mailbox, so that a screen opened later can still show it.</summary>
sealed class ResourceChangeListener(IMessageHubService messageHub, IMailBoxService mailBox) : IInitializable
{
    public void Initialize() => messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(
        message => mailBox.AddMail(new ResourceChangedMail(new ResourceVO(message.Resource.Definition, message.ChangeAmount))), this);
}

public sealed class ResourceChangeListenerInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<ResourceChangeListener>().ToInterfaces();
}
