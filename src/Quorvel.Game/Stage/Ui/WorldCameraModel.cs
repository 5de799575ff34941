using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The camera of the world behind the UI, for views that place something beside a world object.</summary>
public sealed class WorldCameraModel
{
    /// <summary>The main camera, unless another one was set and still exists.</summary>
    public Camera? WorldCamera { get => field = field.Alive() ?? Cameras.Main; set; }
}
