/*
 * Lets callers dispatch a delegate field that is still null because no handler was added with +=.
 * Such a call does nothing.
 */
namespace Gloamcraft.Base;

public static class NDelegateExtensions
{
    public static void DispatchIfNotNull(this NDelegate? self) => self?.Dispatch();

    public static void DispatchIfNotNull<T>(this NDelegate<T>? self, T parameter) => self?.Dispatch(parameter);

    public static void DispatchIfNotNull(this NOrderedDelegate? self) => self?.Dispatch();

    public static void DispatchIfNotNull<T>(this NOrderedDelegate<T>? self, T parameter) => self?.Dispatch(parameter);
}
