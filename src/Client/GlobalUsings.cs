global using Gloamcraft.Platform;
// The protocol has messages with the same names.
global using PlatformInfo = Gloamcraft.Framework.PlatformInfo;
