namespace Gloamcraft.Platform;

/// <summary>
/// An object that contains data. It is created from a content file or by code. <see cref="EngineObject.EngineFieldsSet"/> is
/// called after its fields were set.
/// </summary>
public abstract class DataAsset : EngineObject
{
}
