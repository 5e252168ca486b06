global using Gloamcraft.Platform;
// The protocol has messages of the same names.
global using PlatformInfo = Gloamcraft.Framework.PlatformInfo;
