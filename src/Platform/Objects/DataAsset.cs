namespace Gloamcraft.Platform;

/// <summary>
/// An object that is data: made from a file under content/, or by code.
/// <see cref="EngineObject.EngineFieldsSet"/> is called after its fields are set.
/// </summary>
public abstract class DataAsset : EngineObject
{
}
