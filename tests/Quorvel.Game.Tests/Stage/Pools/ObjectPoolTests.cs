using Quorvel.Engine;
using Quorvel.Pools;

namespace Quorvel.Tests.Pools;

public sealed class ObjectPoolTests
{
    [Fact]
    public void Pool_reuses_objects_rejects_double_returns_and_destroys_all_on_release()
    {
        using var game = HeadlessHost.Start(new());
        var row = new SceneObject("Row");
        row.SetActive(false);
        var list = new SceneObject("List").Transform;
        var pool = new SceneObjectPool(container: null, row, list, minimumItemAmount: 2);

        var lent = Enumerable.Range(0, 3).Select(_ => pool.GetPooledObject()).ToArray();
        Assert.All(lent, o => Assert.True(o.ActiveInHierarchy));
        pool.ReturnPooledObject(lent[0]);
        Assert.Equal([lent[1], lent[2]], pool.GetActiveObjects());
        Assert.False(lent[0].ActiveSelf);
        Assert.Silent(game.Errors);
        pool.ReturnPooledObject(lent[0]);
        Assert.Contains("Row that was not active", Assert.Single(game.Errors));

        Assert.Same(lent[0], pool.GetPooledObject());
        EngineObject.DestroyNow(lent[1]);
        pool.Release();
        game.Frame();
        Assert.Equal(0, list.ChildCount);
    }
}
