/*
 * Forwards component searches and removals to the component's scene object, and returns null or
 * does nothing if OrNull gives null.
 */
namespace Gloamcraft.Framework;

public static class ComponentExtensions
{
    public static T? FindComponentInParents<T>(this Component? target, bool includeSelf)
        where T : class =>
        target.OrNull()?.SceneObject.FindComponentInParents<T>(includeSelf);

    public static void RemoveComponents<T>(this Component? target)
        where T : Component =>
        target.OrNull()?.SceneObject.RemoveComponents<T>();
}
