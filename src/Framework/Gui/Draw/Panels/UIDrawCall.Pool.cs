namespace Gloamcraft.Framework;

public partial class UIDrawCall
{
    public static readonly SimplePool<UIDrawCall> UIDrawcallPool =
        new(InstantiateDrawCall, 0, DeactivateDrawCall, ActivateDrawCall);

    /// <summary>Returns a draw call from the pool, and skips those that were destroyed.</summary>
    public static UIDrawCall Fetch()
    {
        while (UIDrawcallPool.Count > 0 && !UIDrawcallPool.CachedItems.Peek().Alive())
            UIDrawcallPool.CachedItems.Pop();
        return UIDrawcallPool.Fetch();
    }

    public static void ReturnToPool(UIDrawCall? drawCall)
    {
        if (!drawCall.Alive())
            return;
        for (var i = drawCall.widgets.Count - 1; i >= 0; i--)
        {
            if (drawCall.widgets[i] is var widget && widget.Alive() && ReferenceEquals(widget.DrawCall, drawCall))
                widget.DrawCall = null;
        }
        drawCall.widgets.Clear();
        drawCall.panel = null;
        drawCall.mSharedMat = null;
        drawCall.mRen.SharedMaterial = null;
        DestroyNow(drawCall.mMat);
        drawCall.mMat = null;
        UIDrawcallPool.Release(drawCall);
    }

    /// <summary>
    /// Destroys the unused draw calls. Their meshes never shrink, so each would eventually need as much memory as the largest
    /// screen.
    /// </summary>
    public static void DestroyIdle()
    {
        while (UIDrawcallPool.CachedItems.TryPop(out var idle))
            DestroyNow(idle.OrNull()?.SceneObject);
    }

    private static UIDrawCall InstantiateDrawCall()
    {
        var sceneObject = new SceneObject("_UIDrawCall");
        KeepAlive(sceneObject);
        return sceneObject.AddComponent<UIDrawCall>();
    }

    private static void ActivateDrawCall(UIDrawCall drawCall)
    {
        drawCall.SceneObject.Active = true;
        drawCall.meshBuffer.Reset();
        drawCall.isDirty = true;
    }

    /// <summary>Resets the draw call to its initial state.</summary>
    private static void DeactivateDrawCall(UIDrawCall drawCall)
    {
        drawCall.SceneObject.Active = false;
        drawCall.lastColorOverEnabled = false;
        drawCall.lastClipping = Clipping.None;
        drawCall.lastClipRange = default;
        drawCall.lastClipSoft = default;
    }
}
