using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class ChestView : Component, IPointerClick
{
    [Authored] Image chestImage = null!;
    [Authored] List<SceneObject> chestParticleSystems = [];
    [Authored] bool showParticles;

    public Action? OnChestClicked { get; set; }

    public void SetIcon(Sprite? sprite) => chestImage.Sprite = sprite;

    public void SetChestParticleSystems(bool enable)
    {
        foreach (var particles in chestParticleSystems)
            particles.SetActive(enable && showParticles);
    }

    public void OnPointerClick(PointerEvent e) => OnChestClicked?.Invoke();
}
