using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Application;

public sealed class MessageHubInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<CoreMessageHubMainChannel>().ToInterfaces();
        b.Bind<MessageHubService>().ToInterfaces();
    }
}
