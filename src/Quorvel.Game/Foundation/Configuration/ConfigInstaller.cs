using Quorvel.Engine;

namespace Quorvel.Configuration;

public sealed class ConfigInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        // These files may be missing from a build, so consumers inject them as optional.
        if (Packaged.Load<DotEnvConfig>(DotEnvConfigConstants.ResourcesPath) is { } environment)
            b.Bind<DotEnvConfig>().FromInstance(environment);
        if (Packaged.Load<BuildConfig>(BuildConfigConstants.ResourcesPath) is { } build)
            b.Bind<BuildConfig>().FromInstance(build);
    }
}
