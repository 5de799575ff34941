using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A large picture that changes, and is loaded when it is first wanted. Until then the former one stays.</summary>
public sealed class LoadedPicture : Component
{
    [Authored(From = Search.Self)] Image image = null!;
    [Inject] readonly ISpriteProvider sprites = null!;
    string wanted = "";

    public void Show(string address) => Load(address).Forget();

    async Task Load(string address)
    {
        wanted = address;
        var sprite = await sprites.GetAssetSpriteAdhoc(address);
        if (this.IsAlive() && wanted == address)
            image.Sprite = sprite;
    }
}
