/*
 * Turns a class id into a new object through the overridable Instantiate, which InstantiateForId
 * wraps to return the result directly. The base version creates nothing and always gives null.
 */
namespace Gloamcraft.Base;

/// <summary>Creates an empty object for a class id.</summary>
public class SerializationClassInstantiator
{
    public const int NullID = 0;

    /// <summary>
    /// Limits the error to one report per instance, while later calls still give null.
    /// </summary>
    private bool isErrorShown;

    public virtual void Instantiate(int classID, out IReadableFromStream? returnedClass)
    {
        returnedClass = null;
        if (isErrorShown)
            return;
        isErrorShown = true;
        EngineLog.Error(
            "This method should not be called. "
            + "Did you forget to generate new class instantiator or add mapping to injection mapper?");
    }

    public IReadableFromStream? InstantiateForId(int classIDToCreate)
    {
        Instantiate(classIDToCreate, out var created);
        return created;
    }
}
