using System.Collections;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Geometry;
using Quorvel.Graphics;
using Quorvel.Quests;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Shows rarely used UI components in action, to check that they still work.</summary>
sealed class PartsPage : Component
{
    const int Pests = 25;
    const float Radius = 0.9f, RoundsPerSecond = 0.25f, CriticalChance = 0.3f;

    [Authored] PartsTask task = null!;
    [Authored] ButtonSocialLogin login = null!;
    [Authored] Image painted = null!;
    [Authored] Text damage = null!;
    [Authored] Transform[] dancers = [];

    [Inject] readonly IconFactory icons = null!;

    int chased, paint;

    protected override void OnStart() => StartRoutine(Fill());

    IEnumerator Fill()
    {
        foreach (var category in (SpriteCategories[])[SpriteCategories.Resources, SpriteCategories.Monsters])
            yield return icons.PreloadIconsOfType(category);
        login.UpdateProvider(isConnect: true, "Google Play Games");
        task.SetData(icons.GetMonsterIcon("monster_ratRegular"), "Chase off 25 pests");
        task.SetRewards([new ResourceReward(new ResourceDefinition(ResourceIds.Premium), 20, default)], onRewardCallback: null);
        task.SetProgress(0, Pests, showCollectButtonAllowed: true, animate: false);
    }

    protected override void OnUpdate(float dt)
    {
        for (int i = 0; i < dancers.Length; i++)
        {
            var (y, x) = MathF.SinCos((float)Time.Now * RoundsPerSecond * MathF.Tau + MathF.Tau * i / dancers.Length);
            dancers[i].LocalPosition = new Vector3(x, y / 2, 0) * Radius;
        }
    }

    [AuthoredAction]
    public void Chase()
    {
        chased = chased < Pests ? chased + 5 : 0;
        task.SetProgress(chased, Pests, showCollectButtonAllowed: true, animate: true);
    }

    [AuthoredAction]
    public void Hit()
    {
        int hit = MathHelpers.CalculateDamage(80, 120);
        damage.Content = MathHelpers.RollCriticalHit(CriticalChance) ? $"<color=#F05B5B>{hit * 2}!</color>" : $"{hit}";
    }

    [AuthoredAction]
    public void Paint()
    {
        string[] shaders = ["UI/Default", "MC/UI/DesaturateUI", "Flash"];
        paint = (paint + 1) % shaders.Length;
        painted.Material = new(ShadersProvider.GetShader(shaders[paint])!);
    }
}

sealed class PartsTask : TaskView
{
    [Authored] SceneObject tick = null!;

    protected override void SetCompleted(bool completed) => tick.SetActive(completed);
}
