using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>The music and ambient sounds of a town.</summary>
public sealed class DummyAudioConfig : ConfigAsset
{
    [Authored] public AudioContainer? CityMusicAudioContainer { get; private set; }
    [Authored] public AudioClip? BackgroundAmbientAudioClip { get; private set; }
    [Authored] public AudioClip? SpatialAmbientAudioClip { get; private set; }
    [Authored] public AudioClip? SmallCityAmbientSound { get; private set; }
    [Authored] public AudioClip? MediumCityAmbientSound { get; private set; }
    [Authored] public AudioClip? LargeCityAmbientSound { get; private set; }
    [Authored] public int MediumCityWorkerCountHardLimit { get; private set; } = 6;
    [Authored] public int LargeCityWorkerCountHardLimit { get; private set; } = 10;

    [Authored] public Vector3 CityAmbientAudioSourcePosition { get; private set; }

    /// <summary>0: equally loud everywhere; 1: attenuated by distance.</summary>
    [Authored] public float SpatialBlendForCityBackground { get; private set; }
    [Authored] public FloatRange SpatialDistanceMinMaxForCityBackground { get; private set; }
    [Authored] public List<Vector3> SpatialAmbientAudioSourcePositions { get; private set; } = [];
    [Authored] public float SpatialBlendForAmbient { get; private set; }
    [Authored] public FloatRange SpatialDistanceMinMaxForAmbient { get; private set; }

    /// <summary>Delay in seconds before the spatial sounds start.</summary>
    [Authored] public FloatRange DelayRangeBetweenSpatialSounds { get; private set; }
}
