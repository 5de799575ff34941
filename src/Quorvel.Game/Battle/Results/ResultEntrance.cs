using System.Collections;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Lets players see the end of the battle before its result: the last monster gets in, the heart falls, and the winner's units cheer.</summary>
public sealed class ResultEntrance : Component
{
    const float SecondsToWatchTheEnd = 1.1f;

    [Authored(From = Search.Self)] UiPresenter view = null!;
    [Authored(From = Search.Self)] ClipPlayer clipPlayer = null!;

    /// <summary>Fades in together with the result.</summary>
    [Authored] ClipPlayer background = null!;

    /// <summary>Call it when the view has been opened. It stays invisible for a moment, and then plays its entrance.</summary>
    public void Delay() => StartRoutine(AppearLater());

    IEnumerator AppearLater()
    {
        view.Visible = false;
        clipPlayer.Stop();
        yield return Wait.Seconds(SecondsToWatchTheEnd);
        view.Visible = true;
        background.Play();
        if (view.Get<IUiPresenterAnimation>() is not { } opening)
        {
            clipPlayer.Play();
            yield break;
        }

        // The view counts as open since the battle's end, but players who are still placing heroes must not press a button that appears there.
        view.Interactable = false;
        opening.PlayOpenAnimation(() => view.Interactable = true);
    }
}
