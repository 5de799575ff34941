using System.Collections;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>Reveals the text on the same object letter by letter.</summary>
public sealed class RichTextTicker : Component
{
    const float CharactersPerSecond = 60;

    [Authored] readonly bool autoStartOnEnable;
    [Authored] readonly bool restartOnTextChange;

    Text textComponent = null!;
    float waitDurationAccumulator;
    int visibleCount, totalVisibleCharacters;
    string? oldText;
    Routine? tickerCoroutine;

    public bool IsTickerAnimationFinished => visibleCount >= totalVisibleCharacters;

    protected override void OnCreated() => textComponent = Get<Text>()!;

    protected override void OnEnabled()
    {
        Text.Changed += OnTextChanged;
        if (autoStartOnEnable)
            StartTicker();
    }

    protected override void OnDisabled() => Text.Changed -= OnTextChanged;

    void OnTextChanged(Text text)
    {
        totalVisibleCharacters = textComponent.CharacterCount;
        if (!restartOnTextChange || text != textComponent || text.Content == oldText)
            return;
        oldText = text.Content;
        StartTicker();
    }

    public void StartTicker()
    {
        StopTicker();
        tickerCoroutine = StartRoutine(Reveal());
    }

    /// <summary>Shows the rest of the text immediately.</summary>
    public void StopTicker()
    {
        if (tickerCoroutine is null)
            return;
        StopRoutine(tickerCoroutine);
        tickerCoroutine = null;
        textComponent.MaxVisibleCharacters = textComponent.CharacterCount;
    }

    IEnumerator Reveal()
    {
        waitDurationAccumulator = 0;
        visibleCount = 0;
        totalVisibleCharacters = textComponent.CharacterCount;
        textComponent.MaxVisibleCharacters = 0;
        textComponent.ForceLayout();

        while (visibleCount <= totalVisibleCharacters)
        {
            // The remainder carries over to the next frame, so that the speed does not depend on the frame rate.
            waitDurationAccumulator += Time.Delta;
            int letters = (int)(waitDurationAccumulator * CharactersPerSecond);
            if (letters > 0)
            {
                visibleCount += letters;
                textComponent.MaxVisibleCharacters = visibleCount;
                waitDurationAccumulator -= letters / CharactersPerSecond;
            }
            yield return null;
        }
    }
}
