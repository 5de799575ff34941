using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.VisualEffects;

/// <summary>Moves an object, such as sparks, along with the fill of a bar, and can show another one when the bar is full.</summary>
sealed class VFX_UiAddBarFillEffect : Component
{
    const float Empty = 0.01f, Full = 0.99f;

    /// <summary>The bar: a slider, or an image that fills up.</summary>
    [Authored] SceneObject sourceObject = null!;
    [Authored] bool getFillFromSlider = true;

    /// <summary>Shown while the bar is neither empty nor full.</summary>
    [Authored] RectTransform objectToSet = null!;

    /// <summary>Shown while the bar is full.</summary>
    [Authored] SceneObject? objectToActivate;

    // Ranges: the values for an empty and for a full bar.
    [Authored] bool setPosition, setRotation;
    [Authored] Vector2 positionRangeX, positionRangeY, positionRangeZ, rotationRangeX, rotationRangeY, rotationRangeZ;

    /// <summary>A property of the bar's material.</summary>
    [Authored] string propertyName = "";
    [Authored] bool setOverFill, setWhenFinished, setFloatProperty, setVector4Property;
    [Authored] Vector4 min, max;

    Slider? sourceSlider;
    Image? sourceImage;
    Material? material;

    protected override void OnStart()
    {
        (sourceSlider, sourceImage) = (sourceObject.Get<Slider>(), sourceObject.Get<Image>());
        if (setFloatProperty || setVector4Property)
            material = sourceImage.CloneMaterial();
    }

    protected override void OnUpdate(float dt)
    {
        float fill = (getFillFromSlider ? sourceSlider?.Value : sourceImage?.FillAmount) ?? 0;
        objectToSet.Owner.SetActive(fill is > Empty and < Full);
        objectToActivate?.SetActive(fill >= Full);

        float share = Math.Clamp(fill, 0, 1);
        if (setPosition)
            objectToSet.LocalPosition = At(positionRangeX, positionRangeY, positionRangeZ, share);
        if (setRotation)
            objectToSet.LocalEuler = At(rotationRangeX, rotationRangeY, rotationRangeZ, share);
        if (setOverFill)
            SetProperty(min + share * (max - min));
        if (setWhenFinished)
            SetProperty(fill >= Full ? max : Vector4.Zero);
    }

    static Vector3 At(Vector2 x, Vector2 y, Vector2 z, float share) =>
        new(x.X + share * (x.Y - x.X), y.X + share * (y.Y - y.X), z.X + share * (z.Y - z.X));

    void SetProperty(Vector4 value)
    {
        if (setFloatProperty)
            material?.SetFloat(Material.Id(propertyName), value.X);
        if (setVector4Property)
            material?.SetVector(Material.Id(propertyName), value);
    }
}
