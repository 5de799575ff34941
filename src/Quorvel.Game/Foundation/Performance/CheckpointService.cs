using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Performance;

public enum CheckpointsTag
{
    Tracking_Checkpoint = 0,
    Tracking_Duration = 1,
    Tracking_FrameTime = 2,
}

/// <summary>Logs the start-up's milestones, to show how far it got.</summary>
public interface ICheckpointService
{
    void Checkpoint(string name);
}

sealed class CheckpointService : ICheckpointService
{
    public void Checkpoint(string name)
    {
        RemoteLogger.Instance?.Checkpoint(name, frameTime: (int)(Time.UnscaledDelta * 1000));
        CoreLogger.Info(CheckpointsTag.Tracking_Checkpoint, name);
    }
}

public sealed class CheckpointInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<ICheckpointService>().To<CheckpointService>();
}
