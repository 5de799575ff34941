using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class SimpleTextListEntry : Component
{
    [Authored(From = Search.Children)] Text text = null!;

    public void Init(string content) => text.Content = content;
}
