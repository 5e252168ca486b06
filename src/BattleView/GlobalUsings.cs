global using Gloamcraft.Platform;
