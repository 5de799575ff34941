using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A part of a view that is notified when the view opens and closes.</summary>
public abstract class SubPresenter : UiBehaviour
{
    protected internal virtual void OnLoaded() { }
    protected internal virtual void OnOpening() { }
    protected internal virtual void OnOpened() { }
    protected internal virtual void OnClosing() { }
    protected internal virtual void OnClosed() { }
    protected internal virtual void OnUnloaded() { }
}
