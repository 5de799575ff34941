using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A part of a view that wants to hear when the view comes and goes.</summary>
public abstract class SubPresenter : UiBehaviour
{
    protected internal virtual void OnLoaded() { }
    protected internal virtual void OnOpening() { }
    protected internal virtual void OnOpened() { }
    protected internal virtual void OnClosing() { }
    protected internal virtual void OnClosed() { }
    protected internal virtual void OnUnloaded() { }
}
